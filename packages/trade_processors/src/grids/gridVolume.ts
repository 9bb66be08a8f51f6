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

/** What a grid in use of both coins must have of each, as decimal texts. */
export interface GridNeeds {
  needBase: string;
  needQuote: string;
}

/** The base quantity that each grid trades when the whole investment is spread over them. */
export function volumePerGrid(
  ladder: PriceLadder | undefined,
  baseInvest: DecimalInput,
  quoteInvest: DecimalInput,
  price: DecimalInput,
): SafeDecimal {
  if (!ladder || !new SafeDecimal(price).greaterThan(0)) return new SafeDecimal(0);
  const nearest = nearestLine(ladder, price);
  // One quantity is bought at every line below the price, and one is held for every line above.
  const held = SafeDecimal.mul(price, ladder.count - 1 - nearest);
  const priceOfOne = ladder.sumBelow(nearest).add(held);
  return SafeDecimal.mul(baseInvest, price).add(quoteInvest).div(priceOfOne);
}

/** Twice what the first orders may cost in fees, and at least two of the smallest orders. */
const reserve = (fees: SafeDecimal, smallest: DecimalInput) =>
  SafeDecimal.max(fees, smallest).mul(2);

/** Nothing while the grid is incomplete, or trades less than the exchange takes. */
export function gridNeeds(
  ladder: PriceLadder | undefined,
  price: DecimalInput,
  perVolume: DecimalInput,
  { amount, cost }: GridTradeLimits,
  symbol: ExchangeSymbol,
  fee: DecimalInput,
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

/** The trend makes no difference: either way both coins count by their value at the price. */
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
  ...needs: [
    price: DecimalInput,
    perVolume: DecimalInput,
    limits: GridTradeLimits,
    symbol: ExchangeSymbol,
    fee: DecimalInput,
  ]
): GridNeeds | undefined => gridNeeds(createPriceLadder(top, bottom, count, gridType), ...needs);
