import { type DecimalInput, type ExchangeSymbol, SafeDecimal } from '@kestrelvane/trade_lib';
import { BINANCE_SWAP_MIN_INVEST } from '../futures/BINANCE_SWAP_MIN_INVEST';

/**
 * Factor for minimum amounts. It leaves a reserve, since the price may move before the orders are
 * placed.
 */
const PRICE_RESERVE = 1.2;

const { ROUND_CEIL, ROUND_DOWN } = SafeDecimal;

/**
 * The minimum investment in quote coins, at which the orders on the spot market and on the swap
 * market are large enough. Each of the two orders is worth `leverage / (leverage + 1)` of the
 * investment; the rest of it is the margin of the swap.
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
  const withReserve = (amount: DecimalInput, price: string) =>
    SafeDecimal.mul(amount, price).mul(PRICE_RESERVE);

  const price = new SafeDecimal(swapPrice);
  const minQuantity = price.isZero()
    ? 0
    : SafeDecimal.div(BINANCE_SWAP_MIN_INVEST, price).toDecimalPlaces(swap.amount, ROUND_CEIL);
  const minOrder = SafeDecimal.max(
    withReserve(spot.limit?.amount?.min, spotPrice),
    withReserve(spot.limit?.dumping?.min, spotPrice),
    spot.limit?.cost?.min,
    withReserve(swap.limit?.spending?.min, swapPrice),
    withReserve(swap.limit?.dumping?.min, swapPrice),
    withReserve(minQuantity, swapPrice).toDecimalPlaces(swap.precision, ROUND_DOWN),
  );
  return SafeDecimal.max(minOrder.mul(leverage + 1).div(leverage), floor)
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
