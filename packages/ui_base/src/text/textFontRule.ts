import type { TextStyle } from 'react-native';

/**
 * How texts without a font of their own choose one. Some phones draw them in a wrong font unless
 * `fontFamily` is "": they need "emptyFamily".
 */
export type TextFontRule = 'platform' | 'emptyFamily';

let ruleStyle: TextStyle | undefined;

/**
 * Sets how all texts choose their font. Must be called once at startup, before any text is drawn.
 */
export const setTextFontRule = (rule: TextFontRule): void => {
  ruleStyle = rule === 'emptyFamily' ? { fontFamily: '' } : undefined;
};

export const getTextRuleStyle = (): TextStyle | undefined => ruleStyle;
