/*
 * Builds the styles that the money-flow views share from the current theme. `box` serves both the
 * spinner and the no-data notice, so the height stays at 100 when one replaces the other.
 */
import { coloursOf, type ThemeData } from '@kestrelvane/ui_base';
import { StyleSheet } from 'react-native';
import { Constants } from '../../device/Constants';

export const createFlowStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    page: { paddingBottom: 24 },
    box: { height: 100, alignItems: 'center', justifyContent: 'center' },
    title: {
      paddingHorizontal: 16,
      paddingVertical: 12,
      fontSize: 14,
      lineHeight: 20,
      fontWeight: Constants.bold,
      color: colours.text,
    },
    text: { fontSize: 12, color: colours.textSoft },
  });
};
