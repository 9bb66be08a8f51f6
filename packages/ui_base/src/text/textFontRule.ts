import type { TextStyle } from 'react-native';

/** Some phones draw texts in a wrong font unless the family is emptied first. */
export type TextFontRule = 'platform' | 'emptyFamily';

let ruleStyle: TextStyle | undefined;

/** Called once at start-up, before any text is drawn. */
export const setTextFontRule = (rule: TextFontRule): void => {
  ruleStyle = rule === 'emptyFamily' ? { fontFamily: '' } : undefined;
};

export const getTextRuleStyle = (): TextStyle | undefined => ruleStyle;
