import { type ExchangeOrder, SafeDecimal } from '@kestrelvane/trade_lib';
import { UNKNOWN_GAP } from '@kestrelvane/trade_processors';
import { arbitrageOf, isOpeningSide } from '../priceGap';

/**
 * Whether the price gap must lie above (">") or below ("<") its limit, and whether the bot waits
 * for it.
 */
export const gapHint = (order: ExchangeOrder, gap: string) => {
  const bot = arbitrageOf(order);
  const isOpening = isOpeningSide(order);
  const percent = gap === UNKNOWN_GAP ? undefined : new SafeDecimal(gap.replace('%', ''));
  const isWaiting = isOpening
    ? percent?.lessThan(SafeDecimal.mul(bot?.priceDiffLimit, 100))
    : percent?.greaterThan(SafeDecimal.mul(bot?.closePriceDiffLimit, 100));
  return { direction: isOpening ? '>' : '<', isWaiting: isWaiting === true };
};
