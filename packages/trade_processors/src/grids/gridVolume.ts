import {
  type DecimalInput,
  type ExchangeSymbol,
  type GRID_TREND,
  type GRID_TYPE,
  type GridTradeLimits,
  NumberCommonUtils,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import { createPriceLadder, nearestLine, type PriceLadder } from './priceLadder';

const { formatterDecimalToStr } = NumberCommonUtils;

/** How much a grid needs of each coin when it invests both, as decimal texts. */
export interface GridNeeds {
  needBase: string;
  needQuote: string;
}

/**
 * The quantity that each grid trades when the whole investment is spread over all grids, in base
 * coins.
 */
export function volumePerGrid(
  ladder: PriceLadder | undefined,
  baseInvest: DecimalInput,
  quoteInvest: DecimalInput,
  price: DecimalInput,
): SafeDecimal {
  if (!ladder || !new SafeDecimal(price).greaterThan(0)) return new SafeDecimal(0);
  const nearest = nearestLine(ladder, price);
  // The investment pays for one quantity at every line below the price, and for one that is held
  // for every line above.
  const heldValue = SafeDecimal.mul(price, ladder.count - 1 - nearest);
  const priceOfOne = ladder.sumBelow(nearest).add(heldValue);
  return SafeDecimal.mul(baseInvest, price).add(quoteInvest).div(priceOfOne);
}

/**
 * The amount of a coin that is kept in reserve: twice the fees of the first orders, and at least
 * twice the smallest order.
 */
const reserve = (fees: SafeDecimal, smallest: DecimalInput) =>
  SafeDecimal.max(fees, smallest).mul(2);

interface GridOrders {
  ladder: PriceLadder | undefined;
  price: DecimalInput;
  /** The base coins that each grid trades. */
  perVolume: DecimalInput;
  fee: DecimalInput;
}

/**
 * The amounts of both coins that a grid needs; `undefined` while the grid is incomplete, or if its
 * orders are below the minimum.
 */
export function gridNeeds(
  { ladder, price, perVolume, fee }: GridOrders,
  { amount, cost }: GridTradeLimits,
  symbol: ExchangeSymbol,
): GridNeeds | undefined {
  const volume = new SafeDecimal(perVolume);
  if (!ladder || !volume.greaterThan(0) || volume.lessThan(amount.min)) return undefined;

  const nearest = nearestLine(ladder, price);
  const base = volume.mul(ladder.count - 1 - nearest);
  const quote = volume.mul(ladder.sumBelow(nearest));
  const quoteInBase = new SafeDecimal(price).greaterThan(0) ? quote.div(price) : 0;
  const baseFees = base.add(quoteInBase).mul(fee);
  const quoteFees = quote.add(base.mul(price)).mul(fee);
  const ceil = (needed: SafeDecimal, decimals: number) =>
    formatterDecimalToStr(needed, decimals, SafeDecimal.ROUND_CEIL);
  return {
    needBase: ceil(base.add(reserve(baseFees, amount.min)), symbol.amount),
    needQuote: ceil(quote.add(reserve(quoteFees, cost.min)), symbol.precision),
  };
}

/**
 * The quantity that each grid trades, in base coins. `_trend` makes no difference: both coins
 * always count with their value at the price.
 */
export const getPerGridValume = (
  top: DecimalInput,
  bottom: DecimalInput,
  count: DecimalInput,
  baseInvest: DecimalInput,
  quoteInvest: DecimalInput,
  price: DecimalInput,
  gridType: GRID_TYPE,
  _trend?: GRID_TREND,
): number => {
  const ladder = createPriceLadder(top, bottom, count, gridType);
  return volumePerGrid(ladder, baseInvest, quoteInvest, price).toNumber();
};

export const calculateGridRequireBalance = (
  top: DecimalInput,
  bottom: DecimalInput,
  count: DecimalInput,
  gridType: GRID_TYPE,
  price: DecimalInput,
  perVolume: DecimalInput,
  limits: GridTradeLimits,
  symbol: ExchangeSymbol,
  fee: DecimalInput,
): GridNeeds | undefined => {
  const ladder = createPriceLadder(top, bottom, count, gridType);
  return gridNeeds({ ladder, price, perVolume, fee }, limits, symbol);
};
