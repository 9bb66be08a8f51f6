/**
 * The difference up to which two prices count as equal. It is far below the smallest price step,
 * but above the rounding errors of floating-point sums.
 */
const TOLERANCE = 1e-12;

export const floatCompare = (a: number, b: number): boolean =>
  a === b || Math.abs(a - b) <= TOLERANCE * Math.max(1, Math.abs(a), Math.abs(b));
