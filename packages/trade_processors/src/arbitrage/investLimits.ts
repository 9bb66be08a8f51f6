import { type ExchangeSymbol, SafeDecimal } from '@kestrelvane/trade_lib';
import { BINANCE_SWAP_MIN_INVEST } from '../futures/BINANCE_SWAP_MIN_INVEST';

/**
 * Factor for minimum amounts. It leaves a reserve, since the price may move before the orders are
 * placed.
 */
const PRICE_RESERVE = 1.2;

const { ROUND_CEIL, ROUND_DOWN } = SafeDecimal;

/**
 * The minimum investment in quote coins, at which the orders on the spot market and on the swap
 * market are large enough.
 */
export function queryMinInvest(
  spot: ExchangeSymbol | undefined,
  swap: ExchangeSymbol | undefined,
  spotPrice: string | undefined,
  swapPrice: string | undefined,
  leverage: number,
  floor: number = 0,
): string {
  if (!spot || !swap || !spotPrice || !swapPrice || !leverage) return '';
  const atSpot = (amount: SafeDecimal) => amount.mul(spotPrice).mul(PRICE_RESERVE);
  const atSwap = (amount: SafeDecimal) => amount.mul(swapPrice).mul(PRICE_RESERVE);
  const limitOf = (limit: number | string | null | undefined) => new SafeDecimal(limit);

  const spotSide = SafeDecimal.max(
    atSpot(limitOf(spot.limit?.amount?.min)),
    atSpot(limitOf(spot.limit?.dumping?.min)),
    limitOf(spot.limit?.cost?.min),
  )
    .mul(leverage + 1)
    .div(leverage);

  const price = new SafeDecimal(swapPrice);
  const minQuantity = price.isZero()
    ? new SafeDecimal(0)
    : new SafeDecimal(BINANCE_SWAP_MIN_INVEST).div(price).toDecimalPlaces(swap.amount, ROUND_CEIL);
  const swapSide = SafeDecimal.max(
    atSwap(limitOf(swap.limit?.spending?.min)),
    atSwap(limitOf(swap.limit?.dumping?.min)),
    atSwap(minQuantity).toDecimalPlaces(swap.precision, ROUND_DOWN),
  )
    .mul(leverage + 1)
    .div(leverage);

  return SafeDecimal.max(spotSide, swapSide, floor)
    .toDecimalPlaces(Math.min(spot.precision, swap.precision), ROUND_CEIL)
    .toFixed();
}

/** The minimum amount by which the user can reduce a running bot, in base coins. */
export function queryMinAmount(
  spot: ExchangeSymbol | undefined,
  swap: ExchangeSymbol | undefined,
  spotPrice: string | number,
): string {
  if (!spot || !swap) return '';
  const price = new SafeDecimal(spotPrice);
  const byCost = price.isZero()
    ? new SafeDecimal(0)
    : new SafeDecimal(spot.limit?.cost?.min).div(price).mul(PRICE_RESERVE);
  return SafeDecimal.max(byCost, spot.limit?.amount?.min, swap.limit?.dumping?.min)
    .mul(2)
    .toDecimalPlaces(Math.min(spot.amount, swap.amount), ROUND_CEIL)
    .toFixed();
}
