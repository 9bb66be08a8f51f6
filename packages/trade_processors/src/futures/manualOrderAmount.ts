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

/** How an order meets the position that is already open. */
export interface PositionAmounts {
  /** What the order can close. */
  closable: SafeDecimal;
  /** What is held on the order's own side. */
  sameSide: SafeDecimal;
  /** Closing a position and opening the same one on the other side needs no new margin. */
  reversal: SafeDecimal;
}

export function positionAmountsOf(
  position: DecimalInput,
  side: ExchangeOrderSide,
  { amount }: ExchangeSymbol,
): PositionAmounts {
  const held = formatterDecimal(position, amount);
  const long = SafeDecimal.max(held, 0);
  const short = SafeDecimal.max(held.neg(), 0);
  const [closable, sameSide] = side === ExchangeOrderSide.buy ? [short, long] : [long, short];
  return { closable, sameSide, reversal: closable.mul(2) };
}

/** The most that the balance and the exchange's cap for the position allow to order. */
export function maxOrderAmountOf(
  { closable, sameSide, reversal }: PositionAmounts,
  balanceAmount: DecimalInput,
  /** In quote coins; 0 for none. */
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
  const least = getMinAmount(symbol, tradePrice) ?? 0;
  const byValue =
    isReduceOnly || !isNonZeroNumber(tradePrice)
      ? 0
      : SafeDecimal.div(BINANCE_SWAP_MIN_INVEST, tradePrice);
  return formatterDecimalToStr(
    SafeDecimal.max(least, byValue),
    symbol.amount,
    SafeDecimal.ROUND_CEIL,
  );
}
