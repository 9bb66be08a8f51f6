import {
  type DecimalInput,
  type ExchangeOrder,
  SafeDecimal,
  type TradeAPIImpl,
  unsignedPercent,
} from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import { catchError, type Observable, take, throwError } from 'rxjs';
import { botRefusalOf } from '../money/botRefusal';
import { regPos } from '../types/tradeEnums';
import { arbitrageOf } from './priceGap';

const { ROUND_CEIL, ROUND_FLOOR } = SafeDecimal;

/** No price gap is that wide: a bot with this limit doesn't look at it. */
const WIDEST = 100;
const DECIMALS = 2;

export const gapText = (percent: DecimalInput): string => unsignedPercent(percent);

/**
 * A live gap as a limit with one decimal. It is rounded to the side on which the bot finds it met:
 * up for one that closes, down for one that opens (`isReverse`).
 */
export const calcSpeedGapValue = (gap: string, isReverse = false) => {
  const priceOffsetRateValue = gap.slice(0, -1);
  const rounded = new SafeDecimal(priceOffsetRateValue).toDecimalPlaces(
    1,
    isReverse ? ROUND_FLOOR : ROUND_CEIL,
  );
  // Avoids "-0.0".
  return { priceOffsetRateValue, speedGapValue: rounded.plus(0).toFixed(1) };
};

/**
 * The limit proposed for closing a bot. A gap of up to 0.1 % costs so little that the user isn't
 * warned.
 */
export const closingSuggestion = (gap: string): { limit: string; isWide: boolean } => {
  const { priceOffsetRateValue, speedGapValue } = calcSpeedGapValue(gap);
  const isWide = new SafeDecimal(priceOffsetRateValue).greaterThan(0.1);
  return { limit: isWide ? speedGapValue : '0.1', isWide };
};

/**
 * The limit that "Max" stands for: a bot opens while the gap is above its limit, and closes while
 * it is below.
 */
export const loosestLimit = (order: ExchangeOrder, isAdding = false): string => {
  const bot = arbitrageOf(order);
  const isOpening = isAdding || bot?.openingPosition || bot?.addingPosition;
  return String(isOpening ? -WIDEST : WIDEST);
};

/** What is wrong with a typed limit. */
export const gapObjection = (text: string, $st: Str): string | undefined => {
  if (!regPos.test(text)) return $st('fsa_order_gap_change_range');
  const limit = new SafeDecimal(text);
  if (limit.greaterThan(WIDEST)) return $st('fsa_order_gap_change_max', { max: gapText(WIDEST) });
  return limit.lessThan(-WIDEST)
    ? $st('fsa_order_gap_change_min', { min: gapText(-WIDEST) })
    : undefined;
};

/** How long a text may grow: two decimals behind three digits. */
export const longestGapText = (text: string): number => {
  if (!regPos.test(text)) return Number.POSITIVE_INFINITY;
  const point = text.indexOf('.');
  const limit = new SafeDecimal(text);
  if (limit.isZero() && /\d/.test(text)) return text.length + DECIMALS;
  if (point >= 0) return point + 1 + DECIMALS;
  return text.startsWith('-') ? 4 : 3;
};

interface GapLimit {
  /** As a share. */
  limit: SafeDecimal;
  priceType: 'price_diff_limit' | 'open_price_diff_limit' | 'close_price_diff_limit';
}

/** Sets the gap that a running bot waits for. */
export const changeGapLimit = (
  tradeApi: Pick<TradeAPIImpl, 'changeOrderTriggerPrices'>,
  { id: orderId, orderType }: ExchangeOrder,
  { limit, priceType }: GapLimit,
): Observable<unknown> =>
  tradeApi
    .changeOrderTriggerPrices({
      orderId,
      orderType,
      triggerPrices: limit.plus(0).toFixed(),
      priceType,
      direction: '1',
    })
    .pipe(
      take(1),
      catchError((failure) => throwError(() => botRefusalOf(failure))),
    );
