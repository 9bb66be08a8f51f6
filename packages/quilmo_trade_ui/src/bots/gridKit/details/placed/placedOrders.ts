import {
  type ExchangeOrder,
  ExchangeOrderType,
  fractionOf,
  GRID_TREND,
  NumberCommonUtils,
  SafeDecimal,
} from '@kestrelvane/trade_lib';

export interface PlacedOrder {
  price: string;
  quantity: string;
}

/**
 * A row with one buy and one sell: the nearest ones to the price, then the second nearest, and so
 * on. If there are more buys than sells, the last rows have no sell, and vice versa.
 */
export interface PlacedRow {
  buyInfo?: PlacedOrder;
  sellInfo?: PlacedOrder;
}

const priceOf = ({ exchangeCustomOrder: open }: ExchangeOrder) => new SafeDecimal(open?.price);

/** Separates buys and sells. Those nearest to the price come first. */
export const sidesOf = (openOrders: readonly ExchangeOrder[]) => {
  const ofSide = (side: string) =>
    openOrders.filter(({ exchangeCustomOrder: open }) => open?.side === side);
  return {
    buys: ofSide('buy').sort((one, other) => priceOf(other).comparedTo(priceOf(one))),
    sells: ofSide('sell').sort((one, other) => priceOf(one).comparedTo(priceOf(other))),
  };
};

export type Sides = ReturnType<typeof sidesOf>;

/**
 * Formats the buys or the sells. All prices get the same number of decimals: that of the price with
 * the most.
 */
const readSide = (orders: readonly ExchangeOrder[]): PlacedOrder[] => {
  const decimals = Math.max(
    0,
    ...orders.map(({ exchangeCustomOrder: open }) => NumberCommonUtils.getPrecision(open?.price)),
  );
  return orders.map((order) => ({
    price: priceOf(order).toFixed(decimals),
    quantity: String(order.exchangeCustomOrder?.amount ?? ''),
  }));
};

export const getBuySellInfoData = ({ buys, sells }: Sides): PlacedRow[] => {
  const buyInfos = readSide(buys);
  const sellInfos = readSide(sells);
  return Array.from({ length: Math.max(buys.length, sells.length) }, (_, index) => ({
    buyInfo: buyInfos[index],
    sellInfo: sellInfos[index],
  }));
};

const MIN_POSITION = 5;
const MAX_POSITION = 92;

/**
 * Where the latest price lies between the nearest buy (0) and the nearest sell (100). The result
 * stays away from both ends, so that the marker is visible.
 */
export const priceBarPosition = ({ buys: [buy], sells: [sell] }: Sides, latest: number): number => {
  if (!buy) return MIN_POSITION;
  if (!sell) return MAX_POSITION;
  const fromBuy = priceOf(buy).sub(latest).abs();
  const distance = priceOf(sell).sub(latest).abs().add(fromBuy);
  const position = fractionOf(fromBuy, distance).mul(100).toNumber();
  return Math.min(MAX_POSITION, Math.max(MIN_POSITION, position));
};

const quantityOf = ({ quantity }: PlacedOrder) => new SafeDecimal(quantity);
const quoteAmountOf = ({ price, quantity }: PlacedOrder) => SafeDecimal.mul(price, quantity);

const sum = (
  orders: readonly (PlacedOrder | undefined)[],
  amountOf: (order: PlacedOrder) => SafeDecimal,
): number =>
  orders
    .reduce((total, order) => (order ? total.add(amountOf(order)) : total), new SafeDecimal(0))
    .toNumber();

interface OpenOrderTotals {
  openBase: number;
  openQuote: number;
}

/**
 * Adds up the open orders: `openBase` is the amount of the sells, and `openQuote` the cost of the
 * buys. For a short futures position, `openBase` is the value of the sells, and `openQuote` the
 * amount of the buys, which close the position.
 */
export const openOrderTotals = (
  rows: readonly PlacedRow[],
  orderType: ExchangeOrder['orderType'],
  trend: GRID_TREND | undefined,
): OpenOrderTotals => {
  const buys = rows.map(({ buyInfo }) => buyInfo);
  const sells = rows.map(({ sellInfo }) => sellInfo);
  const isShortPosition = orderType === ExchangeOrderType.gridFuture && trend === GRID_TREND.short;
  return {
    openBase: sum(sells, isShortPosition ? quoteAmountOf : quantityOf),
    openQuote: sum(buys, isShortPosition ? quantityOf : quoteAmountOf),
  };
};
