import { Constants } from './Constants';

/**
 * The width that a text needs where the browser enlarges small letters. `width` is enough for
 * letters of the given size.
 */
export const enlargedWidth = (width: number, fontSize = 12): number =>
  width * Math.max(1, Constants.minFontSize / fontSize);
