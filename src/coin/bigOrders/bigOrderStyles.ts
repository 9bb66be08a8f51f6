/*
 * Builds the themed styles of the table of big trades; header and rows get their column widths
 * from the same entries.
 */
import { coloursOf, type ThemeData } from '@kestrelvane/ui_base';
import { StyleSheet } from 'react-native';

/** Styles that the header and the rows share, so that their columns align. */
export const createBigOrderStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  // On a screen 360 wide, padding and three gaps leave 316: about 67 for `volume` and 83 for each
  // other column.
  return StyleSheet.create({
    header: { backgroundColor: colours.page },
    row: { height: 36, paddingHorizontal: 16, flexDirection: 'row', alignItems: 'center', gap: 4 },
    title: { fontSize: 11, color: colours.textFaint },
    notice: { fontSize: 12, color: colours.textSoft },
    text: { fontSize: 12 },
    time: { flex: 1 },
    volume: { flex: 0.8, textAlign: 'right' },
    figure: { flex: 1, textAlign: 'right' },
    buy: { color: colours.rise },
    sell: { color: colours.fall },
    space: { height: 100, alignItems: 'center', justifyContent: 'center' },
  });
};
