/*
 * Builds the theme's styles for the bot list, and also for the faint texts and the 100-point
 * placeholders around the bots and placed orders.
 */
import { coloursOf, type ThemeData } from '@kestrelvane/ui_base';
import { StyleSheet } from 'react-native';
import { Constants } from '../../device/Constants';

/** Styles that the header and the rows share, so that their columns align. */
export const createBotStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  // `header` and `row` have the same side padding, and `first` and `figure` both have a flex of 1,
  // so three captions and three cells each get a third of the width. Changing one of a pair alone
  // would move the captions away from their columns.
  return StyleSheet.create({
    header: { flexDirection: 'row', paddingHorizontal: 16, paddingBottom: 4 },
    row: {
      height: 65,
      paddingHorizontal: 16,
      flexDirection: 'row',
      alignItems: 'center',
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colours.line,
    },
    first: { flex: 1 },
    bot: { flexDirection: 'row', alignItems: 'center' },
    name: { flex: 1, marginLeft: 8 },
    figure: { flex: 1, textAlign: 'right' },
    right: { textAlign: 'right' },
    strong: { fontSize: 13, lineHeight: 20, fontWeight: Constants.bold, color: colours.text },
    faint: { fontSize: 11, lineHeight: 16, color: colours.textSoft },
    rise: { color: colours.rise },
    fall: { color: colours.fall },
    space: { height: 100, alignItems: 'center', justifyContent: 'center' },
  });
};
