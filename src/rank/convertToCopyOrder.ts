import {
  ExchangeOrderType,
  type ExchangeSymbol,
  MARKET_ORDER_SUPPORT_DESC,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import { newestGridOf } from '../markets/newestGridOf';
import type { CopyOrderDraft } from './copyTrade';
import type { RankedOrder } from './rankRecords';

const DEFAULT_DECIMALS = 4;
const MAX_GRIDS = 150;
const MAX_OLD_GRIDS = 99;

/**
 * The smallest amount of the coin that the exchange accepts for each order of the grid. Undefined
 * when the pair has no minimum, or when no amount fits its limits.
 */
function minOrderAmount(
  { limit, amount: decimals = DEFAULT_DECIMALS }: ExchangeSymbol,
  low: SafeDecimal,
  high: SafeDecimal,
): number | undefined {
  const { amount, cost } = limit ?? {};
  let minAmount = amount?.min || 0;
  if (cost?.min && low.mul(minAmount).lessThan(cost.min)) {
    minAmount = new SafeDecimal(cost.min)
      .div(low)
      .toDecimalPlaces(decimals, SafeDecimal.ROUND_UP)
      .toNumber();
  }
  if (cost?.max && high.mul(minAmount).greaterThan(cost.max)) return undefined;
  return minAmount || undefined;
}

/**
 * Converts a ranked grid to one that the exchange can run; undefined when the limits of the pair
 * forbid it.
 */
export function convertToCopyOrder(
  symbol: ExchangeSymbol,
  ranked: RankedOrder,
  exchange: string,
): CopyOrderDraft | undefined {
  const { precision = DEFAULT_DECIMALS, limit } = symbol;
  const high = new SafeDecimal(ranked.high).toDecimalPlaces(precision, SafeDecimal.ROUND_UP);
  const low = new SafeDecimal(ranked.low).toDecimalPlaces(precision, SafeDecimal.ROUND_DOWN);
  // Rejects a grid whose low price has been rounded down to 0, or whose prices are equal.
  const isRange = low.greaterThan(0) && high.greaterThan(low);
  if (!isRange) return undefined;
  if (limit?.price?.min && low.lessThan(limit.price.min)) return undefined;
  if (limit?.price?.max && high.greaterThan(limit.price.max)) return undefined;
  const amount = minOrderAmount(symbol, low, high);
  if (!amount) return undefined;

  const { base, quote } = symbol;
  const draft = { id: ranked.id, exchange, base, quote };
  const orderType = newestGridOf(MARKET_ORDER_SUPPORT_DESC[exchange]?.support ?? []);
  if (!orderType) return draft;
  const prices = { high: high.toNumber(), low: low.toNumber() };
  if (orderType === ExchangeOrderType.grid) {
    const number = Math.min(ranked.number, MAX_OLD_GRIDS);
    return { ...draft, orderType, exchangeGridOrder: { ...prices, number, amount } };
  }
  const grid = {
    ...prices,
    number: Math.min(ranked.number, MAX_GRIDS),
    initBaseAmount: 0,
    gridType: ranked.grid_type,
  };
  return orderType === ExchangeOrderType.gridV3
    ? { ...draft, orderType, exchangeGridV3Order: grid }
    : { ...draft, orderType, exchangeGridProOrder: grid };
}
