/** The width of a bold digit, relative to the font size. */
const DIGIT_WIDTH = 0.56;

/**
 * The font size in which a number fits into the given width, at most the usual size. The width of
 * the text is estimated, because prices change too often to measure them.
 */
export const figureSize = (figure: string, room: number, usualSize: number): number =>
  Math.min(usualSize, room / (figure.length * DIGIT_WIDTH));
