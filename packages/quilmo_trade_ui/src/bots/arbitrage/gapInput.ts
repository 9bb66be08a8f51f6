import { SafeDecimal, unsignedPercent } from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import { regPos } from '../types/tradeEnums';
import { MAX_GAP_PERCENT } from './gapLimit';

const { ROUND_CEIL, ROUND_FLOOR } = SafeDecimal;

const DECIMALS = 2;

/**
 * Suggests a price gap limit with one decimal that the present gap meets, so that the bot trades at
 * once. Rounds the gap up for a bot that closes, and down for one that opens (`isReverse`).
 */
export const calcSpeedGapValue = (gap: string, isReverse = false) => {
  const priceOffsetRateValue = gap.slice(0, -1);
  const rounded = new SafeDecimal(priceOffsetRateValue).toDecimalPlaces(
    1,
    isReverse ? ROUND_FLOOR : ROUND_CEIL,
  );
  // Adding 0 turns a rounded -0 into 0, which would be written as "-0.0".
  return { priceOffsetRateValue, speedGapValue: rounded.plus(0).toFixed(1) };
};

/**
 * The price gap limit that is suggested for opening a position, in per cent. The present gap meets
 * it.
 */
export const openingSuggestion = (gap: string): string =>
  calcSpeedGapValue(gap, true).speedGapValue;

/**
 * The price gap limit that is suggested for closing a bot, in per cent: at least 0.1. `isWide`
 * means that the present gap is larger than that, so that closing costs more.
 */
export const closingSuggestion = (gap: string): { limitPercent: string; isWide: boolean } => {
  const { priceOffsetRateValue, speedGapValue } = calcSpeedGapValue(gap);
  const isWide = new SafeDecimal(priceOffsetRateValue).greaterThan(0.1);
  return { limitPercent: isWide ? speedGapValue : '0.1', isWide };
};

/**
 * Says why the price gap limit that the user has entered is invalid. Undefined for a valid limit.
 */
export const gapValidationError = (text: string, $st: Str): string | undefined => {
  if (!regPos.test(text)) return $st('fsa_order_gap_change_range');
  const limit = new SafeDecimal(text);
  if (limit.greaterThan(MAX_GAP_PERCENT))
    return $st('fsa_order_gap_change_max', { max: unsignedPercent(MAX_GAP_PERCENT) });
  return limit.lessThan(-MAX_GAP_PERCENT)
    ? $st('fsa_order_gap_change_min', { min: unsignedPercent(-MAX_GAP_PERCENT) })
    : undefined;
};

/**
 * The number of characters that the user may enter for a price gap limit that begins with `text`:
 * up to three digits before the decimal point, and two after it.
 */
export const maxGapTextLength = (text: string): number => {
  if (!regPos.test(text)) return Number.POSITIVE_INFINITY;
  const point = text.indexOf('.');
  const limit = new SafeDecimal(text);
  if (limit.isZero() && /\d/.test(text)) return text.length + DECIMALS;
  if (point >= 0) return point + 1 + DECIMALS;
  return text.startsWith('-') ? 4 : 3;
};
