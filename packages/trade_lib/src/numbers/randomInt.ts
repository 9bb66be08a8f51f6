/** A whole number between two bounds, both of which may come out. */
export const randomInt = (min: number, max: number): number =>
  min + Math.floor(Math.random() * (max - min + 1));
