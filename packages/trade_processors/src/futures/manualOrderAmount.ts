import {
  type DecimalInput,
  ExchangeOrderSide,
  type ExchangeSymbol,
  isNonZeroNumber,
  NumberCommonUtils,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import { getMinAmount } from '../shared/orderLimits';
import { BINANCE_SWAP_MIN_INVEST } from './BINANCE_SWAP_MIN_INVEST';

const { formatterDecimal, formatterDecimalToStr } = NumberCommonUtils;

/**
 * How much of an order would close the open position of its pair, or add to it. All amounts are in
 * base coins.
 */
export interface PositionAmounts {
  closable: SafeDecimal;
  /** The amount of a position on the order's own side, which the order adds to. */
  sameSide: SafeDecimal;
  /**
   * The amount that needs no new margin: the order closes the position and opens an equal one on
   * the other side.
   */
  reversal: SafeDecimal;
}

export function positionAmountsOf(
  position: DecimalInput,
  side: ExchangeOrderSide,
  { amount }: ExchangeSymbol,
): PositionAmounts {
  const signedAmount = formatterDecimal(position, amount);
  const long = SafeDecimal.max(signedAmount, 0);
  const short = SafeDecimal.max(signedAmount.neg(), 0);
  const [closable, sameSide] = side === ExchangeOrderSide.buy ? [short, long] : [long, short];
  return { closable, sameSide, reversal: closable.mul(2) };
}

/**
 * The maximum amount of an order. It depends on the balance, and on the exchange's maximum for the
 * value of the position.
 */
export function maxOrderAmountOf(
  { closable, sameSide, reversal }: PositionAmounts,
  balanceAmount: DecimalInput,
  /** The exchange's maximum for the value of the position, in quote coins; 0 for no maximum. */
  maxPosition: DecimalInput,
  costPrice: DecimalInput,
): SafeDecimal {
  if (!isNonZeroNumber(costPrice)) return new SafeDecimal(0);
  const byBalance = reversal.add(balanceAmount);
  if (!new SafeDecimal(maxPosition).greaterThan(0)) return byBalance;
  const byPosition = SafeDecimal.div(maxPosition, costPrice).add(closable).sub(sameSide);
  return SafeDecimal.min(SafeDecimal.max(byPosition, 0), byBalance);
}

export function minOrderAmountOf(
  symbol: ExchangeSymbol,
  tradePrice: string,
  isReduceOnly: boolean,
): string {
  const minAmount = getMinAmount(symbol, tradePrice) ?? 0;
  const byValue =
    isReduceOnly || !isNonZeroNumber(tradePrice)
      ? 0
      : SafeDecimal.div(BINANCE_SWAP_MIN_INVEST, tradePrice);
  return formatterDecimalToStr(
    SafeDecimal.max(minAmount, byValue),
    symbol.amount,
    SafeDecimal.ROUND_CEIL,
  );
}
