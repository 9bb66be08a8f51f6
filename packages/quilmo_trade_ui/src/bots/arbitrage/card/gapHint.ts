import { type ExchangeOrder, SafeDecimal } from '@kestrelvane/trade_lib';
import { UNKNOWN_GAP } from '@kestrelvane/trade_processors';
import { arbitrageOf } from '../../types/arbitrageOf';
import { isOpeningSide } from '../priceGap';

/**
 * When an arbitrage bot trades: while the price gap is above (">") or below ("<") the bot's limit.
 * `isWaiting` says that the gap doesn't meet the limit now.
 */
export const gapHint = (order: ExchangeOrder, gap: string) => {
  const bot = arbitrageOf(order);
  const isOpening = isOpeningSide(order);
  const direction = isOpening ? '>' : '<';
  if (gap === UNKNOWN_GAP) return { direction, isWaiting: false };
  const percent = new SafeDecimal(gap.replace('%', ''));
  const isWaiting = isOpening
    ? percent.lessThan(SafeDecimal.mul(bot?.priceDiffLimit, 100))
    : percent.greaterThan(SafeDecimal.mul(bot?.closePriceDiffLimit, 100));
  return { direction, isWaiting };
};
