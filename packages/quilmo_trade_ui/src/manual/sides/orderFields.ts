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

export interface SideTerms {
  isBuy: boolean;
  baseBalance: number;
  quoteBalance: number;
  basePrecision: number;
  format: NumberFormat;
}

/** A chip fills the quantity; without a price to buy at there is nothing to reckon with. */
export function fillShare(fields: OrderFields, fraction: number, terms: SideTerms): OrderFields {
  const { isBuy, baseBalance, quoteBalance, basePrecision } = terms;
  if (isBuy && !isNonZeroNumber(fields.price)) return { ...fields, fraction };
  const most = isBuy ? SafeDecimal.div(quoteBalance, fields.price) : baseBalance;
  const quantity = formatterDecimalToStr(SafeDecimal.mul(most, fraction), basePrecision);
  return withVolume({ ...fields, quantity, fraction }, terms);
}

/** A typed figure, or an offer of the order book. */
export function typeFigure(
  fields: OrderFields,
  typed: Partial<Pick<OrderFields, 'price' | 'quantity'>>,
  terms: SideTerms,
): OrderFields {
  const { isBuy, baseBalance, quoteBalance } = terms;
  const next = { ...fields, ...typed };
  const balance = isBuy ? quoteBalance : baseBalance;
  const spent = isBuy ? SafeDecimal.mul(next.quantity, next.price) : new SafeDecimal(next.quantity);
  const fraction = balance ? spent.div(balance).toNumber() : fields.fraction;
  return withVolume({ ...next, fraction }, terms);
}

function withVolume(fields: OrderFields, { format }: SideTerms): OrderFields {
  const { price, quantity } = fields;
  if (!price || !quantity) return fields;
  const volume = formatNumber(format, toNormalPrice(SafeDecimal.mul(price, quantity)));
  return { ...fields, volume };
}
