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

/** What each coin of an order loses at once, because it is bought above or sold below the mark. */
export function openLossOf(
  side: ExchangeOrderSide,
  tradeType: FutureManualTradeType,
  tradePrice: DecimalInput,
  markPrice: DecimalInput,
  costPrice: DecimalInput,
): SafeDecimal {
  const orderPrice = hasOwnPrice(tradeType) ? tradePrice : costPrice;
  const loss =
    side === ExchangeOrderSide.buy
      ? SafeDecimal.sub(orderPrice, markPrice)
      : SafeDecimal.sub(markPrice, orderPrice);
  return SafeDecimal.max(loss, 0);
}

/** How much a margin opens, when it has to cover the loss at the opening too. */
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
  if (![tradePrice, costPrice, leverage].every(isNonZeroNumber)) return '0';
  // Both times the leverage: nothing is divided before the end.
  const loss = openLossOf(side, tradeType, tradePrice, markPrice, costPrice).mul(leverage);
  const amount = SafeDecimal.mul(margin, leverage).div(loss.add(costPrice));
  return formatterDecimalToStr(amount, symbol.amount);
}

/** The margin of the part of an order that opens a position, with its loss at the opening. */
export function requiredMarginOf(
  openingAmount: SafeDecimal,
  openLoss: SafeDecimal,
  costPrice: DecimalInput,
  leverage: DecimalInput,
): SafeDecimal {
  if (!openingAmount.greaterThan(0) || !isNonZeroNumber(leverage)) return new SafeDecimal(0);
  return openingAmount.mul(costPrice).div(leverage).add(openLoss.mul(openingAmount));
}
