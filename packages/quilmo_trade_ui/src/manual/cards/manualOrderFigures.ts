import { type CustomOrder, NumberCommonUtils, SafeDecimal } from '@kestrelvane/trade_lib';

const { formatterDecimalToStr, toNormalPrice } = NumberCommonUtils;

/** Stands for a figure that there is none of. */
export const NO_FIGURE = '--';

type OpenFigures = Pick<CustomOrder, 'price' | 'amount' | 'filled_amount' | 'filled_value'>;

/** The limit as it was placed, or what a market order has cost so far over its amount. */
export function openPriceText(order: OpenFigures): string {
  if (order.price > 0) return new SafeDecimal(order.price).toFixed();
  const price = new SafeDecimal(order.filled_value || 0).div(order.amount || 0);
  if (!price.isFinite()) return NO_FIGURE;
  const text = formatterDecimalToStr(price, 8);
  return text === '0' ? NO_FIGURE : text;
}

/** "0.5(25%)". A market buy that spends a sum has no amount to take a share of. */
export function filledText({ amount, filled_amount: filled }: OpenFigures): string {
  if (!amount) return filled ? `${toNormalPrice(filled)}(${NO_FIGURE})` : '0(0%)';
  const percent = new SafeDecimal(filled || 0).mul(100).div(amount);
  return `${toNormalPrice(filled)}(${formatterDecimalToStr(percent, 2)}%)`;
}

/** How far the price has come since the order was filled, in percent; nothing when unknown. */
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
