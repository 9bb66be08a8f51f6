/*
 * Builds the portfolio's style sheet from the colours of a theme, which are read once per call, so
 * another theme needs another call.
 */
import { coloursOf, type ThemeData } from '@kestrelvane/ui_base';
import { StyleSheet } from 'react-native';
import { Constants } from '../device/Constants';

export const createPortfolioStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  // `cardStart` and `cardEnd` have neither background nor side margins: they only add rounded
  // corners, and at the top a gap, to an element that also has `card`.
  return StyleSheet.create({
    card: { marginHorizontal: 12, paddingHorizontal: 12, backgroundColor: colours.surface },
    cardStart: { marginTop: 12, borderTopLeftRadius: 12, borderTopRightRadius: 12 },
    cardEnd: { borderBottomLeftRadius: 12, borderBottomRightRadius: 12 },
    figure: {
      fontSize: 14,
      lineHeight: 20,
      fontWeight: Constants.bold,
      color: colours.text,
    },
    note: { fontSize: 12, lineHeight: 18, color: colours.textSoft },
    plain: { color: colours.text },
    right: { textAlign: 'right' },
    rise: { color: colours.rise },
    fall: { color: colours.fall },
    line: {
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colours.line,
    },
  });
};
