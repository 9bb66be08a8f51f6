import {
  type CustomOrder,
  decimalText,
  fractionOf,
  NumberCommonUtils,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import { fractionAsPercent } from '../../kit/text/numberTexts';

const { formatterDecimalToStr, toNormalPrice } = NumberCommonUtils;

export const NO_FIGURE = '--';

type OpenFigures = Pick<CustomOrder, 'price' | 'amount' | 'filled_amount' | 'filled_value'>;

/**
 * The price on the card of an open order: its limit price or, for a market order, the cost so far
 * divided by the ordered amount.
 */
export function openPriceText(order: OpenFigures): string {
  if (order.price > 0) return decimalText(order.price);
  const price = new SafeDecimal(order.filled_value || 0).div(order.amount || 0);
  if (!price.isFinite()) return NO_FIGURE;
  const text = formatterDecimalToStr(price, 8);
  return text === '0' ? NO_FIGURE : text;
}

/**
 * The filled amount with its percentage: "0.5(25%)". The percentage is unknown for a market
 * purchase that spends a fixed sum, because such an order has no amount.
 */
export function filledText({ amount, filled_amount: filled }: OpenFigures): string {
  if (!amount) return filled ? `${toNormalPrice(filled)}(${NO_FIGURE})` : '0(0%)';
  return `${toNormalPrice(filled)}(${fractionAsPercent(fractionOf(filled, amount))})`;
}

/** The price change since the order was filled, in percent. Undefined when unknown. */
export function changeSince(
  { avgDealPrice, priceChange }: Pick<CustomOrder, 'avgDealPrice' | 'priceChange'>,
  latest?: number,
): SafeDecimal | undefined {
  const change =
    latest && avgDealPrice
      ? new SafeDecimal(latest).sub(avgDealPrice).div(avgDealPrice)
      : new SafeDecimal(priceChange ?? Number.NaN);
  return change.isFinite() ? change.mul(100) : undefined;
}
