import { CreateOrderFailedReason } from '../enums/tradeEnums';
import { decimalText } from '../numbers/priceText';
import { type DecimalInput, SafeDecimal } from '../numbers/SafeDecimal';
import type { CreateOrderRequest } from '../orders/CreateOrderRequest';
import type { ExchangeSymbol, SymbolRange } from '../pairs/exchangeSymbols';
import { BITTREX_BTC_COST, isBittrexBtc } from '../pairs/marketRecord';

/** A broken limit, in the same form as an error response of a server. */
export interface OrderLimitError {
  response: { code: CreateOrderFailedReason; reason: string; msg: string };
}

const reasons = {
  lowAmount: 'create failed low amount',
  lowPrice: 'create failed low price',
  lowQuoteAmount: 'create failed low quote amount',
  priceInvalid: 'create failed price invalid',
} as const satisfies Record<keyof typeof CreateOrderFailedReason, string>;

function broken(limit: keyof typeof reasons, bound: DecimalInput): OrderLimitError {
  const code = CreateOrderFailedReason[limit];
  // The bound is shown to users: as "0.00000001", never as "1e-8".
  const msg = decimalText(bound);
  return { response: { code, reason: reasons[limit], msg } };
}

/**
 * Replaces an amount or price that the request leaves open, so that the order passes every minimum.
 */
const ABOVE_ANY_MINIMUM = 1_000_000_000;

/** The amount and the price of a new order that are checked against the pair's limits. */
function figuresOf(request: CreateOrderRequest): { amount: SafeDecimal; price: SafeDecimal } {
  const { customParam, marketParam, stopLimitParam, gridParam, gridProParam } = request;
  const trailing = request.trailingStopLimitParam;
  const figures = (amount: DecimalInput, price: DecimalInput) => ({
    amount: new SafeDecimal(amount),
    price: new SafeDecimal(price),
  });

  if (customParam) return figures(customParam.amount, customParam.price);
  if (marketParam) {
    return marketParam.side === 'buy'
      ? figures(ABOVE_ANY_MINIMUM, marketParam.spending)
      : figures(marketParam.amount, ABOVE_ANY_MINIMUM);
  }
  if (stopLimitParam) return figures(stopLimitParam.customParam.amount, stopLimitParam.limit);
  if (gridParam) return figures(gridParam.amount, gridParam.low);
  if (gridProParam) return figures(ABOVE_ANY_MINIMUM, gridProParam.bottom);
  if (trailing) {
    const { amount, buy, trigger, tickerPrice, trailing_percentage } = trailing;
    if (buy !== '0') return figures(amount, buy);
    const peak = SafeDecimal.max(trigger, tickerPrice ?? 0);
    return figures(amount, peak.times(SafeDecimal.sub(1, trailing_percentage)));
  }
  return figures(0, 0);
}

/** Whether a value is below the minimum of its range. A minimum that isn't a number is ignored. */
const isBelow = (value: SafeDecimal, range: SymbolRange | undefined) =>
  typeof range?.min === 'number' && value.lessThan(range.min);

export function findBrokenLimit(
  request: CreateOrderRequest,
  { limit, priceUnit, quote }: ExchangeSymbol,
  market: string,
): OrderLimitError | undefined {
  if (!limit) return undefined;
  const { amount, price } = figuresOf(request);
  if (isBelow(amount, limit.amount)) return broken('lowAmount', limit.amount?.min);
  if (isBelow(price, limit.price)) return broken('lowPrice', limit.price?.min);
  if (!price.greaterThan(0)) return undefined;

  const cost = amount.times(price);
  if (isBelow(cost, limit.cost)) return broken('lowQuoteAmount', limit.cost?.min);
  if (isBittrexBtc(market, quote)) {
    return cost.lessThanOrEqualTo(BITTREX_BTC_COST)
      ? broken('lowQuoteAmount', BITTREX_BTC_COST)
      : undefined;
  }
  const hasUnit = new SafeDecimal(priceUnit).greaterThan(0);
  return hasUnit && !price.mod(priceUnit).isZero() ? broken('priceInvalid', priceUnit) : undefined;
}
