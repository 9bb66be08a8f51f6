import { SafeDecimal } from '@kestrelvane/trade_lib';
import type { UserParams } from '@kestrelvane/trade_processors';
import type { Str } from '@kestrelvane/ui_base';

type Investment = Pick<UserParams, 'useAllCoins' | 'investState' | 'minInvest' | 'totalAvailable'>;

export const titleWithMinimum = (title: string, minInvest: string, $st: Str): string =>
  minInvest ? `${title} (${$st('trade_invest_range_min', { min: minInvest })})` : title;

/** A short warning if the investment is too small or too large; "" otherwise. */
export const investmentNote = (
  { investState: { state, min, max } }: Pick<Investment, 'investState'>,
  $st: Str,
) => {
  if (state === 'large') return `${$st('trade_invest_almost')}${max}`;
  return state === 'small' ? $st('trade_invest_range_min', { min }) : '';
};

export const investmentTitle = ({ useAllCoins }: Pick<UserParams, 'useAllCoins'>, $st: Str) =>
  $st(useAllCoins ? 'trade_grid_per_volume' : 'trade_total_investment');

const boundsOf = ({ useAllCoins, minInvest: min, totalAvailable: max }: Investment, $st: Str) => {
  if (!min) return '';
  return !useAllCoins && new SafeDecimal(max).greaterThan(min)
    ? `${min}-${max}`
    : $st('trade_invest_range_min', { min });
};

/**
 * The label of the field for the investment: a title, the coin, and the allowed amounts or a
 * warning.
 */
export const investmentLabel = (investment: Investment, coin: string, $st: Str): string => {
  const bounds = investmentNote(investment, $st) || boundsOf(investment, $st);
  return `${investmentTitle(investment, $st)} (${bounds ? `${bounds} ` : ''}${coin})`;
};
