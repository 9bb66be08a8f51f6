import {
  type DecimalInput,
  type ExchangeOrder,
  ExchangeOrderStatus,
  OrderInnerStatus,
  SafeDecimal,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { catchError, type Observable, take, throwError } from 'rxjs';
import { deviceEvent } from '../events/deviceEvent';
import { botRefusalOf } from '../money/botRefusal';
import { arbitrageOf } from '../types/arbitrageOf';

/*
 * The price gap is how much more a coin's futures contract costs than the coin. A bot opens
 * positions only while the gap is above its limit for opening, and closes them only while the gap is
 * below its limit for closing. Users see limits in per cent, records contain fractions.
 */

/**
 * The user has changed a bot's price gap limit. Carries the JSON of `{orderId, data}`, where `data`
 * is the limit as a fraction.
 */
export const gapLimitChanged = deviceEvent<string>('fsa_price_gap_change_success');

/**
 * Whether the bot opens or closes positions now. A running bot that isn't trading would close its
 * position next.
 */
const tradeDirection = (order: ExchangeOrder): 'open' | 'close' | undefined => {
  const { state, innerStatus } = order;
  if (state === ExchangeOrderStatus.canceling) return 'close';
  if (state !== ExchangeOrderStatus.submitted) return undefined;
  if (innerStatus === OrderInnerStatus.openPosition) return 'open';
  if (innerStatus === OrderInnerStatus.running) return 'close';
  return innerStatus === OrderInnerStatus.adjustPosition
    ? arbitrageOf(order)?.adjustPositionDirection
    : undefined;
};

/**
 * Whether the bot is buying coins and selling contracts now. Its trades then depend on the price
 * gap for opening, otherwise on the gap for closing.
 */
export const isOpeningSide = (order: ExchangeOrder): boolean => tradeDirection(order) === 'open';

/** The price gap limit for the bot's present or next trades, in per cent. */
export const currentLimit = (order: ExchangeOrder): SafeDecimal | undefined => {
  const bot = arbitrageOf(order);
  const direction = tradeDirection(order);
  if (!bot || !direction) return undefined;
  return SafeDecimal.mul(direction === 'open' ? bot.priceDiffLimit : bot.closePriceDiffLimit, 100);
};

/**
 * The largest price gap limit that users can enter, in per cent. Real gaps are much smaller, so a
 * bot with this limit trades at once.
 */
export const MAX_GAP_PERCENT = 100;

/** The price gap limit that the word "Max" stands for, in per cent: any gap meets it. */
export const loosestLimit = (order: ExchangeOrder, isAdding = false): string => {
  const bot = arbitrageOf(order);
  const isOpening = isAdding || bot?.openingPosition || bot?.addingPosition;
  return String(isOpening ? -MAX_GAP_PERCENT : MAX_GAP_PERCENT);
};

/**
 * Converts a limit for closing a position into the fraction that the service expects. The service
 * stores these limits with the opposite sign; the bot's record has the usual one.
 */
export const closingFraction = (limitPercent: DecimalInput): SafeDecimal =>
  SafeDecimal.div(limitPercent, 100).neg();

export interface GapLimit {
  /** The fraction that the service expects: 0.001 is 0.1 %. For closing, see `closingFraction`. */
  fraction: SafeDecimal;
  priceType: 'price_diff_limit' | 'open_price_diff_limit' | 'close_price_diff_limit';
}

export const changeGapLimit = (
  tradeApi: Pick<TradeAPIImpl, 'changeOrderTriggerPrices'>,
  { id: orderId, orderType }: ExchangeOrder,
  { fraction, priceType }: GapLimit,
): Observable<unknown> =>
  tradeApi
    .changeOrderTriggerPrices({
      orderId,
      orderType,
      triggerPrices: fraction.plus(0).toFixed(),
      priceType,
      direction: '1',
    })
    .pipe(
      take(1),
      catchError((failure) => throwError(() => botRefusalOf(failure))),
    );
