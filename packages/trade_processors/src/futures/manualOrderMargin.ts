import {
  type DecimalInput,
  ExchangeOrderSide,
  type ExchangeSymbol,
  isNonZeroNumber,
  NumberCommonUtils,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import { type FutureManualTradeType, hasOwnPrice } from './manualOrderTypes';

const { formatterDecimalToStr } = NumberCommonUtils;

export interface PricedOrder {
  side: ExchangeOrderSide;
  tradeType: FutureManualTradeType;
  /** The price by which the order is valued. */
  tradePrice: DecimalInput;
  markPrice: DecimalInput;
  /** The price by which the order's margin is measured: the worst one for a coin of the order. */
  costPrice: DecimalInput;
}

/** The immediate loss for each coin that is bought above or sold below the mark price. */
export function openLossOf({
  side,
  tradeType,
  tradePrice,
  markPrice,
  costPrice,
}: PricedOrder): SafeDecimal {
  const orderPrice = hasOwnPrice(tradeType) ? tradePrice : costPrice;
  const loss =
    side === ExchangeOrderSide.buy
      ? SafeDecimal.sub(orderPrice, markPrice)
      : SafeDecimal.sub(markPrice, orderPrice);
  return SafeDecimal.max(loss, 0);
}

/** The amount that a margin can open. The margin has to cover the loss at the opening, too. */
export function amountForMargin(
  margin: DecimalInput,
  order: PricedOrder,
  leverage: DecimalInput,
  symbol: ExchangeSymbol,
): string {
  const { tradePrice, costPrice } = order;
  if (![tradePrice, costPrice, leverage].every(isNonZeroNumber)) return '0';
  // Both terms of the fraction are multiplied by the leverage, so that only the last step divides.
  const loss = openLossOf(order).mul(leverage);
  const amount = SafeDecimal.mul(margin, leverage).div(loss.add(costPrice));
  return formatterDecimalToStr(amount, symbol.amount);
}

export function calculateMarginCanBuy(
  margin: DecimalInput,
  side: ExchangeOrderSide,
  tradeType: FutureManualTradeType,
  tradePrice: DecimalInput,
  markPrice: DecimalInput,
  costPrice: DecimalInput,
  leverage: DecimalInput,
  symbol: ExchangeSymbol,
): string {
  const order = { side, tradeType, tradePrice, markPrice, costPrice };
  return amountForMargin(margin, order, leverage, symbol);
}

/** The margin for the part of an order that opens a position, with the loss at the opening. */
export function requiredMarginOf(
  openingAmount: SafeDecimal,
  openLoss: SafeDecimal,
  costPrice: DecimalInput,
  leverage: DecimalInput,
): SafeDecimal {
  if (!openingAmount.greaterThan(0) || !isNonZeroNumber(leverage)) return new SafeDecimal(0);
  return openingAmount.mul(costPrice).div(leverage).add(openLoss.mul(openingAmount));
}
