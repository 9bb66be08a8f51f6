/** How wide letters are in the fonts of phones, as a fraction of the font size. */
const LETTER_WIDTHS: readonly [letters: RegExp, width: number][] = [
  // Chinese, Japanese and Korean characters.
  [/[\u1100-\u11ff\u2e80-\uffef]/, 1],
  [/[ilj.,:;'’|!]/, 0.24],
  [/[ ftrI()/-]/, 0.32],
  [/[mwMWØ%]/, 0.85],
  [/[A-ZÀ-Þ]/, 0.69],
];
const USUAL_WIDTH = 0.55;

/** Estimates the width of a text in one line. */
export const textWidth = (text: string, fontSize: number): number =>
  Array.from(text).reduce(
    (width, char) =>
      width + (LETTER_WIDTHS.find(([letters]) => letters.test(char))?.[1] ?? USUAL_WIDTH),
    0,
  ) * fontSize;

/**
 * The font size in which a text fits into the given width in one line, at most the usual size. A
 * text that would become too small to read keeps the usual size and wraps.
 */
export const sizeInLine = (text: string, room: number, usualSize: number): number => {
  const scale = room / textWidth(text, usualSize);
  return scale < 1 && scale > 0.8 ? usualSize * scale : usualSize;
};
