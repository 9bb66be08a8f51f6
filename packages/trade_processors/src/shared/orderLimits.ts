import {
  type DecimalInput,
  type ExchangeSymbol,
  isNonZeroNumber,
  NumberCommonUtils,
  SafeDecimal,
  type SymbolRange,
} from '@kestrelvane/trade_lib';

export type PairRules = Pick<ExchangeSymbol, 'limit' | 'amount' | 'precision'>;

const { formatterDecimal } = NumberCommonUtils;

const ceiled = (value: DecimalInput, decimals: number): number =>
  formatterDecimal(value, decimals, SafeDecimal.ROUND_CEIL).toNumber();

const floored = (value: DecimalInput, decimals: number): number =>
  formatterDecimal(value, decimals, SafeDecimal.ROUND_FLOOR).toNumber();

/** Rounds the bounds to figures that the user can enter, or messages would name a rejected one. */
export const enterableRange = ({ min, max }: SymbolRange = {}, decimals: number): SymbolRange => ({
  min: ceiled(min, decimals),
  max: floored(max, decimals),
});

/** Converts a cost to base coins; `undefined` without a price. */
const amountFor = (cost: DecimalInput, price: DecimalInput): SafeDecimal | undefined =>
  isNonZeroNumber(price) ? SafeDecimal.div(cost, price) : undefined;

/** Returns the lowest bound. Empty ones don't count; `undefined` if all are empty. */
const lowest = (bounds: (DecimalInput | undefined)[]): DecimalInput | undefined => {
  const setBounds = bounds.filter(isNonZeroNumber);
  return setBounds.length > 0 ? SafeDecimal.min(...setBounds) : undefined;
};

/** The minimum amount of an order at a price: 0 for no minimum, `undefined` without any limits. */
export function getMinAmount(
  { limit, amount }: PairRules,
  price: DecimalInput,
): number | undefined {
  if (!limit) return undefined;
  const byCost = amountFor(limit.cost?.min, price);
  return ceiled(SafeDecimal.max(limit.amount?.min, byCost), amount);
}

export function getMinCost(
  { limit, precision }: PairRules,
  price: DecimalInput,
): number | undefined {
  if (!limit) return undefined;
  const byAmount = SafeDecimal.mul(limit.amount?.min, price);
  return ceiled(SafeDecimal.max(limit.cost?.min, byAmount), precision);
}

/** The maximum amount of an order at a price; `undefined` for no maximum. */
export function getMaxAmount(
  { limit, amount }: PairRules,
  price: DecimalInput,
): number | undefined {
  const max = lowest([limit?.amount?.max, amountFor(limit?.cost?.max, price)]);
  return max === undefined ? undefined : floored(max, amount);
}

export function getMaxCost(
  { limit, precision }: PairRules,
  price: DecimalInput,
): number | undefined {
  const max = lowest([limit?.cost?.max, SafeDecimal.mul(limit?.amount?.max, price)]);
  return max === undefined ? undefined : floored(max, precision);
}
