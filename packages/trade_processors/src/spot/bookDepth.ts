import {
  ExchangeOrderSide,
  type ExchangeSymbol,
  NumberCommonUtils,
  type OrderBook,
  type OrderBookLevel,
  SafeDecimal,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { first, map, type Observable, timeout } from 'rxjs';

/** How much can be traded at once without moving the price further than `offsetRate`. */
interface DepthAdvice {
  maxAmount: number;
  /**
   * The price change up to which `maxAmount` is counted. It is lower than requested when the order
   * book ends earlier.
   */
  offsetRate: number;
}

/** How long to wait for an order book. The trader's order is delayed meanwhile. */
const TIMEOUT_MS = 1500;

/**
 * Adds up what the order book offers within `offsetRate` of the price. `levels` are sorted best
 * first. `direction` is 1 for asks, and -1 for bids, which lie below the price.
 */
function adviseAmount(
  levels: readonly OrderBookLevel[],
  price: number,
  offsetRate: number,
  direction: 1 | -1,
): DepthAdvice {
  const last = levels.at(-1);
  const hasPrice = price > 0;
  if (!last || !hasPrice) return { maxAmount: 0, offsetRate };
  const offsetOf = (level: OrderBookLevel) =>
    SafeDecimal.sub(level.price, price).mul(direction).div(price);

  const beyond = levels.findIndex((level) => offsetOf(level).greaterThan(offsetRate));
  const within = beyond === -1 ? levels : levels.slice(0, beyond);
  const reached = offsetOf(last);
  return {
    maxAmount: SafeDecimal.sum(0, ...within.map(({ quantity }) => quantity)).toNumber(),
    offsetRate: reached.lessThan(offsetRate)
      ? NumberCommonUtils.formatterDecimal(reached, 4).toNumber()
      : offsetRate,
  };
}

export const queryBuyMaxAmountToAdvice = (
  asks: readonly OrderBookLevel[],
  price: number,
  offsetRate: number,
): DepthAdvice => adviseAmount(asks, price, offsetRate, 1);

export const querySellMaxAmountToAdvice = (
  bids: readonly OrderBookLevel[],
  price: number,
  offsetRate: number,
): DepthAdvice => adviseAmount(bids, price, offsetRate, -1);

/**
 * The maximum amount that a user can trade without a warning that the order will move the price.
 * The stream fails when no order book of the pair arrives in time.
 */
export function queryWarningMaxAmount(
  { base, quote }: Pick<ExchangeSymbol, 'base' | 'quote'>,
  price: number,
  offsetRate: number,
  side: ExchangeOrderSide,
  tradeAPI: Pick<TradeAPIImpl, 'getDepthDataObservable'>,
): Observable<DepthAdvice> {
  const isOfPair = (book: OrderBook | undefined): book is OrderBook =>
    book?.base.toUpperCase() === base.toUpperCase() &&
    book.quote.toUpperCase() === quote.toUpperCase();
  return tradeAPI.getDepthDataObservable(base, quote).pipe(
    first(isOfPair),
    timeout(TIMEOUT_MS),
    map(({ asks, bids }) =>
      side === ExchangeOrderSide.buy
        ? queryBuyMaxAmountToAdvice(asks, price, offsetRate)
        : querySellMaxAmountToAdvice(bids, price, offsetRate),
    ),
  );
}
