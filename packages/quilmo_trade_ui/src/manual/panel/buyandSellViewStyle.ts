/*
 * Turns a theme into one style sheet for the panels for manual orders. Sizes are fixed, while the
 * colours come from the theme, so another theme needs a new sheet. Components pass the function
 * itself to `useStyle`, as the percent tags do.
 */
import { coloursOf, type ThemeData } from '@kestrelvane/ui_base';
import { StyleSheet } from 'react-native';
import { Constants } from '../../kit/text/Constants';

/** The styles of all panels for manual orders. */
export const buyandSellViewStyle = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  // `content` may shrink, so in a `row` a long value gives way and the title keeps its width.
  // `tag` and `gridType` share the height 30 and the radius 9.
  return StyleSheet.create({
    panel: { gap: 16 },
    inputs: { flexDirection: 'row', gap: 8 },
    half: { flex: 1 },
    row: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
    title: { fontSize: 13, lineHeight: 18, color: colours.textSoft },
    content: {
      flexShrink: 1,
      fontSize: 13,
      lineHeight: 18,
      fontWeight: Constants.bold,
      textAlign: 'right',
      color: colours.text,
    },
    tag: {
      height: 30,
      justifyContent: 'center',
      marginLeft: 4,
      paddingHorizontal: 6,
      borderRadius: 9,
      backgroundColor: colours.field,
    },
    tagText: { fontSize: 10, fontWeight: Constants.bold, color: colours.text },
    gridType: {
      height: 30,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 4,
      paddingHorizontal: 8,
      borderRadius: 9,
      backgroundColor: colours.field,
    },
    gridTypeText: { fontSize: 12, fontWeight: Constants.bold, color: colours.text },
    gridTypeArrow: { width: 12, height: 6, tintColor: colours.textSoft },
  });
};
