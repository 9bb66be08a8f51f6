/** Far below the smallest step of any price, and above what a sum of doubles is off by. */
const TOLERANCE = 1e-12;

/** Whether two prices count as equal. */
export const floatCompare = (a: number, b: number): boolean =>
  a === b || Math.abs(a - b) <= TOLERANCE * Math.max(1, Math.abs(a), Math.abs(b));
