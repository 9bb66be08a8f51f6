import type { TextStyle } from 'react-native';

let fontStyle: TextStyle | undefined;

/**
 * Some phones draw texts without a font of their own in a wrong font, unless their `fontFamily` is
 * "". Must be called at startup, before any text is drawn.
 */
export const drawWithEmptyFontFamily = (): void => {
  fontStyle = { fontFamily: '' };
};

export const textFontStyle = (): TextStyle | undefined => fontStyle;
