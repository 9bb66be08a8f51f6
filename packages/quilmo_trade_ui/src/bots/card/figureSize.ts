/** A bold digit is little more than half as wide as its letters are high. */
const DIGIT_WIDTH = 0.56;

/**
 * The size in which a figure fits into its room, at most the usual one. Prices change too often to
 * measure their texts.
 */
export const figureSize = (figure: string, room: number, usualSize: number): number =>
  Math.min(usualSize, room / (figure.length * DIGIT_WIDTH));
