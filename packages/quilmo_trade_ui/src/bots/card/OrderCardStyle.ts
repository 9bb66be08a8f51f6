/*
 * Turns the theme's colours into the styles of a card: a padded ground around it, and a
 * hairline-bordered box that clips its content to the rounded corners.
 */
import { coloursOf, type ThemeData } from '@kestrelvane/ui_base';
import { StyleSheet } from 'react-native';

export const OrderCardStyle = (theme: ThemeData) => {
  const { ground, surface, line } = coloursOf(theme);
  return StyleSheet.create({
    viewRootStyle: {
      paddingHorizontal: 12,
      paddingBottom: 12,
      backgroundColor: ground,
    },
    viewStyle: {
      paddingBottom: 12,
      borderRadius: 16,
      borderWidth: StyleSheet.hairlineWidth,
      borderColor: line,
      backgroundColor: surface,
      overflow: 'hidden',
    },
  });
};
