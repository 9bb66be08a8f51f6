import type { TextStyle } from 'react-native';

/** "emptyFamily" is for phones that draw texts in a wrong font unless `fontFamily` is "". */
export type TextFontRule = 'platform' | 'emptyFamily';

let ruleStyle: TextStyle | undefined;

/**
 * Sets how all texts choose their font. Must be called once at startup, before any text is drawn.
 */
export const setTextFontRule = (rule: TextFontRule): void => {
  ruleStyle = rule === 'emptyFamily' ? { fontFamily: '' } : undefined;
};

export const getTextRuleStyle = (): TextStyle | undefined => ruleStyle;
