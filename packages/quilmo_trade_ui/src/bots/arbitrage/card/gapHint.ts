import { type ExchangeOrder, SafeDecimal } from '@kestrelvane/trade_lib';
import { UNKNOWN_GAP } from '@kestrelvane/trade_processors';
import { currentLimit, isOpeningSide } from '../gapLimit';

/**
 * When an arbitrage bot trades: while the price gap is above (">") or below ("<") the bot's limit.
 * `isWaiting` says that the gap doesn't meet the limit now.
 */
export const gapHint = (order: ExchangeOrder, gap: string) => {
  const isOpening = isOpeningSide(order);
  const direction = isOpening ? '>' : '<';
  const limit = currentLimit(order);
  if (!limit || gap === UNKNOWN_GAP) return { direction, isWaiting: false };
  const percent = new SafeDecimal(gap.replace('%', ''));
  const isWaiting = isOpening ? percent.lessThan(limit) : percent.greaterThan(limit);
  return { direction, isWaiting };
};
