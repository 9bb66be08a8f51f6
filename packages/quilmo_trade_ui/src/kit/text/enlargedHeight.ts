import { Constants } from './Constants';

/** The height of a line whose small letters the browser may enlarge. */
export const enlargedHeight = (lineHeight: number): number =>
  Math.max(lineHeight, Constants.minFontSize * 1.2);
