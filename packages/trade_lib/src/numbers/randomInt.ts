/** A random whole number from `min` to `max`, including both. */
export const randomInt = (min: number, max: number): number =>
  min + Math.floor(Math.random() * (max - min + 1));
