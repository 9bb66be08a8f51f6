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

/** The maximum margin of one order, in quote coins. */
export const MARGIN_CAP = 20;

export interface PricedOrder {
  side: ExchangeOrderSide;
  tradeType: FutureManualTradeType;
  /**
   * The price at which the order is valued: the user's own price, or the mark price for a market
   * order.
   */
  tradePrice: DecimalInput;
  markPrice: DecimalInput;
  /**
   * The price from which the order's margin is calculated: the highest one that may apply to it.
   */
  costPrice: DecimalInput;
}

/**
 * The loss for each coin of an order at the moment when it is filled, because it is bought above
 * the mark price or sold below it.
 */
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

/**
 * The amount that a trader can buy or sell with a margin. The margin also has to cover the loss at
 * the moment when the order is filled.
 */
export function amountForMargin(
  margin: DecimalInput,
  order: PricedOrder,
  leverage: DecimalInput,
  symbol: ExchangeSymbol,
): string {
  const { tradePrice, costPrice } = order;
  if (![tradePrice, costPrice, leverage].every(isNonZeroNumber)) return '0';
  // Multiplies both terms of the fraction by the leverage, so that only the last step divides.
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

/**
 * The margin for the part of an order that opens a position. It includes the loss at the moment
 * when the order is filled.
 */
export function requiredMarginOf(
  openingAmount: SafeDecimal,
  openLoss: SafeDecimal,
  costPrice: DecimalInput,
  leverage: DecimalInput,
): SafeDecimal {
  if (!openingAmount.greaterThan(0) || !isNonZeroNumber(leverage)) return new SafeDecimal(0);
  return openingAmount.mul(costPrice).div(leverage).add(openLoss.mul(openingAmount));
}
