/** A figure as the servers send it: a number or its decimal text, null for none. */
export type WireNumber = number | string | null;

/** Missing figures count as 0. A text that is no number gives NaN. */
export function numberOrZero(value: WireNumber | undefined): number {
  return value === undefined || value === null ? 0 : Number(value);
}

/** Gives `undefined` for a missing or empty figure and for the number 0. The text "0" gives 0. */
export function numberOrAbsent(value: WireNumber | undefined): number | undefined {
  return value ? Number(value) : undefined;
}

/** Reads the number at the start of a text and ignores a unit behind the number. */
export function leadingNumberOrZero(value: WireNumber | undefined): number {
  if (!value) return 0;
  return typeof value === 'number' ? value : Number.parseFloat(value);
}

/** Gives `undefined` for null and for an empty text. */
export function textOrAbsent<T extends string>(value: T | null | undefined): T | undefined {
  return value || undefined;
}
