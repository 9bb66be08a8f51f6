/** A number as the servers send it: as a number, as decimal text, or as null when there is none. */
export type WireNumber = number | string | null;

/**
 * Converts a number or decimal text to a number. Null and `undefined` count as 0, and a text that
 * is no number gives NaN.
 */
export function numberOrZero(value: WireNumber | undefined): number {
  return value === undefined || value === null ? 0 : Number(value);
}

/**
 * Converts a number or decimal text to a number. Gives `undefined` for null, for an empty text and
 * for the number 0, but 0 for the text "0".
 */
export function numberOrAbsent(value: WireNumber | undefined): number | undefined {
  return value ? Number(value) : undefined;
}

/** Reads the number at the start of a text and ignores a unit behind the number. */
export function leadingNumberOrZero(value: WireNumber | undefined): number {
  if (!value) return 0;
  return typeof value === 'number' ? value : Number.parseFloat(value);
}

/** Returns the text, or `undefined` for null and for an empty text. */
export function textOrAbsent<T extends string>(value: T | null | undefined): T | undefined {
  return value || undefined;
}
