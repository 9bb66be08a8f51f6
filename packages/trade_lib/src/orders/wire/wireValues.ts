/** A figure as the servers send it: a number or its decimal text, null for none. */
export type WireNumber = number | string | null;

/** Missing figures count as 0. A text that is no number gives NaN. */
export function numberOrZero(value: WireNumber | undefined): number {
  return value === undefined || value === null ? 0 : Number(value);
}

/** Missing figures and plain zeros stay absent; the text "0" is a figure that was sent. */
export function numberOrAbsent(value: WireNumber | undefined): number | undefined {
  return value ? Number(value) : undefined;
}

/** Reads the number at the head of a text, so that a unit behind it does no harm. */
export function leadingNumberOrZero(value: WireNumber | undefined): number {
  if (!value) return 0;
  return typeof value === 'number' ? value : Number.parseFloat(value);
}

/** Empty texts and null leave the field absent. */
export function textOrAbsent<T extends string>(value: T | null | undefined): T | undefined {
  return value || undefined;
}
