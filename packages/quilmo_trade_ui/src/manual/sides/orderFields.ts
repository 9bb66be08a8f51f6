import { isNonZeroNumber, NumberCommonUtils, SafeDecimal } from '@kestrelvane/trade_lib';
import type { NumberFormat } from '@kestrelvane/ui_base';
import { formatNumber } from '../formatNumber';

const { formatterDecimalToStr, toNormalPrice } = NumberCommonUtils;

/** The fields of the panel that either buys or sells, in a form with both panels. */
export interface OrderFields {
  price: string;
  quantity: string;
  /** Price times quantity, formatted. Stays unchanged while the price or the quantity is empty. */
  volume: string;
  /** The fraction of the balance that the order would use, 0 to 1. */
  fraction: number;
}

export interface SideContext {
  isBuy: boolean;
  /** The balance of the coin that the order spends. */
  spendable: number;
  basePrecision: number;
  format: NumberFormat;
}

/**
 * Fills in the quantity that uses this fraction of the balance. Without a price, the quantity of a
 * purchase is unknown and stays unchanged.
 */
export function withFraction(
  fields: OrderFields,
  fraction: number,
  context: SideContext,
): OrderFields {
  const { isBuy, spendable, basePrecision } = context;
  if (isBuy && !isNonZeroNumber(fields.price)) return { ...fields, fraction };
  const maxQuantity = isBuy ? SafeDecimal.div(spendable, fields.price) : spendable;
  const quantity = formatterDecimalToStr(SafeDecimal.mul(maxQuantity, fraction), basePrecision);
  return withVolume({ ...fields, quantity, fraction }, context);
}

/**
 * Updates the fields when the user has entered a price or a quantity, or has tapped a price in the
 * order book.
 */
export function withInput(
  fields: OrderFields,
  input: Partial<Pick<OrderFields, 'price' | 'quantity'>>,
  context: SideContext,
): OrderFields {
  const { isBuy, spendable } = context;
  const next = { ...fields, ...input };
  const spent = isBuy ? SafeDecimal.mul(next.quantity, next.price) : new SafeDecimal(next.quantity);
  const fraction = spendable ? spent.div(spendable).toNumber() : fields.fraction;
  return withVolume({ ...next, fraction }, context);
}

function withVolume(fields: OrderFields, { format }: SideContext): OrderFields {
  const { price, quantity } = fields;
  if (!price || !quantity) return fields;
  const volume = formatNumber(format, toNormalPrice(SafeDecimal.mul(price, quantity)));
  return { ...fields, volume };
}
