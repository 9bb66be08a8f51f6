/** 10 to the power of minus `decimals`, exactly: `10 ** -5` is 0.000009999999999999999. */
export const smallestStep = (decimals: number): number => Number(`1e-${decimals}`);

/** What is left of an order; nothing while one of the figures is unknown. */
export const difference = (amount?: number, filled?: number): number | undefined =>
  amount === undefined || filled === undefined ? undefined : amount - filled;
