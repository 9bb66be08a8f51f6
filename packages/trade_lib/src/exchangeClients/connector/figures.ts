/** 10 to the power of minus `decimals`, exactly: `10 ** -5` is 0.000009999999999999999. */
export const smallestStep = (decimals: number): number => Number(`1e-${decimals}`);

/** `total - part`, or `undefined` if one of the numbers is unknown. */
export const difference = (total?: number, part?: number): number | undefined =>
  total === undefined || part === undefined ? undefined : total - part;
