import { isNonZeroNumber, NumberCommonUtils, SafeDecimal } from '@kestrelvane/trade_lib';
import type { NumberFormat } from '@kestrelvane/ui_base';
import { formatNumber } from '../formatNumber';

const { formatterDecimalToStr, toNormalPrice } = NumberCommonUtils;

/** The fields of one side of a form that buys and sells side by side. */
export interface OrderFields {
  price: string;
  quantity: string;
  /** What both come to, as the user reads it. It stays while one of them is missing. */
  volume: string;
  /** The share of the balance that the quantity stands for. */
  fraction: number;
}

export interface SideContext {
  isBuy: boolean;
  baseBalance: number;
  quoteBalance: number;
  basePrecision: number;
  format: NumberFormat;
}

/** A chip fills the quantity; without a price to buy at there is nothing to reckon with. */
export function withFraction(
  fields: OrderFields,
  fraction: number,
  context: SideContext,
): OrderFields {
  const { isBuy, baseBalance, quoteBalance, basePrecision } = context;
  if (isBuy && !isNonZeroNumber(fields.price)) return { ...fields, fraction };
  const maxQuantity = isBuy ? SafeDecimal.div(quoteBalance, fields.price) : baseBalance;
  const quantity = formatterDecimalToStr(SafeDecimal.mul(maxQuantity, fraction), basePrecision);
  return withVolume({ ...fields, quantity, fraction }, context);
}

/** A typed figure, or an offer of the order book. */
export function withInput(
  fields: OrderFields,
  input: Partial<Pick<OrderFields, 'price' | 'quantity'>>,
  context: SideContext,
): OrderFields {
  const { isBuy, baseBalance, quoteBalance } = context;
  const next = { ...fields, ...input };
  const balance = isBuy ? quoteBalance : baseBalance;
  const spent = isBuy ? SafeDecimal.mul(next.quantity, next.price) : new SafeDecimal(next.quantity);
  const fraction = balance ? spent.div(balance).toNumber() : fields.fraction;
  return withVolume({ ...next, fraction }, context);
}

function withVolume(fields: OrderFields, { format }: SideContext): OrderFields {
  const { price, quantity } = fields;
  if (!price || !quantity) return fields;
  const volume = formatNumber(format, toNormalPrice(SafeDecimal.mul(price, quantity)));
  return { ...fields, volume };
}
