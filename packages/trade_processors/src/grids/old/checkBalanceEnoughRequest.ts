import { decimalText } from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import { TradeErrorConstants as texts } from '../../errors/TradeErrorConstants';

/** A number from the form, where 0 stands for an empty field. */
type Figure = number | null | undefined;

export const isGridCount = (count: number): boolean => count >= 2 && count <= 99;

/**
 * Checks the inputs for a grid bot of the first generation. Returns the user's message for the
 * first check that fails, if any.
 */
export function checkBalanceEnoughRequest(
  top: Figure,
  bottom: Figure,
  perVolume: Figure,
  count: Figure,
  baseBalance: Figure,
  quoteBalance: Figure,
  str: Str,
  stopPrice?: Figure,
  minPerVolume?: Figure,
  latestPrice?: Figure,
): string | undefined {
  if (!top || !bottom) return texts.inputPriceRange(str);
  if (!count) return texts.inputGridCount(str);
  if (!isGridCount(count)) return texts.gridCount99RangeError(str);
  if (!perVolume) return texts.inputGridPerVolume(str);
  if (!baseBalance && !quoteBalance) return texts.balanceNotEnough(str);
  if (bottom >= top) return texts.gridCheckPriceRange(str);
  if (stopPrice && stopPrice >= bottom) return texts.gridCheckPriceRange(str);
  if (stopPrice && latestPrice && stopPrice >= latestPrice) {
    return texts.stopCannotHighThanCurrentPrice(str);
  }
  if (minPerVolume && perVolume < minPerVolume) {
    return texts.lowAmount(decimalText(minPerVolume), str);
  }
  return undefined;
}
