import {
  type ExchangeOrder,
  ExchangeOrderType,
  GRID_TREND,
  NumberCommonUtils,
  SafeDecimal,
} from '@kestrelvane/trade_lib';

/** An open order with formatted figures. */
export interface PlacedOrder {
  price: string;
  quantity: string;
}

/**
 * A buy and a sell that are equally many orders away from the price. One of them is absent where
 * its side has no more orders.
 */
export interface PlacedRow {
  buyInfo?: PlacedOrder;
  sellInfo?: PlacedOrder;
}

const priceOf = ({ exchangeCustomOrder: open }: ExchangeOrder) => new SafeDecimal(open?.price);

/** The buys and the sells, each from the nearest to the price to the furthest. */
export const sidesOf = (openOrders: readonly ExchangeOrder[]) => {
  const ofSide = (side: string) =>
    openOrders.filter(({ exchangeCustomOrder: open }) => open?.side === side);
  return {
    buys: ofSide('buy').sort((one, other) => priceOf(other).comparedTo(priceOf(one))),
    sells: ofSide('sell').sort((one, other) => priceOf(one).comparedTo(priceOf(other))),
  };
};

export type Sides = ReturnType<typeof sidesOf>;

/** All prices of a side get as many decimals as the price with the most. */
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

/** The position of the price between the nearest buy and the nearest sell, in per cent. */
export const priceBarPosition = ({ buys: [buy], sells: [sell] }: Sides, latest: number): number => {
  if (!buy) return MIN_POSITION;
  if (!sell) return MAX_POSITION;
  const fromBuy = priceOf(buy).sub(latest).abs();
  const distance = priceOf(sell).sub(latest).abs().add(fromBuy);
  const position = distance.isZero() ? 0 : fromBuy.div(distance).mul(100).toNumber();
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

interface OpenSums {
  openBase: number;
  openQuote: number;
}

/**
 * The amounts in the open orders. Buys close a short futures position: there the two sides are
 * swapped.
 */
export const openSums = (
  rows: readonly PlacedRow[],
  orderType: ExchangeOrder['orderType'],
  trend: GRID_TREND | undefined,
): OpenSums => {
  const buys = rows.map(({ buyInfo }) => buyInfo);
  const sells = rows.map(({ sellInfo }) => sellInfo);
  const isShortPosition = orderType === ExchangeOrderType.gridFuture && trend === GRID_TREND.short;
  return {
    openBase: sum(sells, isShortPosition ? quoteAmountOf : quantityOf),
    openQuote: sum(buys, isShortPosition ? quantityOf : quoteAmountOf),
  };
};
