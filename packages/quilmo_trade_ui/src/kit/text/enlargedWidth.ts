import { Constants } from './Constants';

/**
 * The width that a text needs where the browser enlarges small letters. `width` is enough for
 * letters of 12 points.
 */
export const enlargedWidth = (width: number): number =>
  width * Math.max(1, Constants.minFontSize / 12);
