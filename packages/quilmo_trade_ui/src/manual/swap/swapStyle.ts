/*
 * Builds the styles of the swap form from the colours of the theme. Sizes are fixed and only the
 * colours vary, so a change of theme does not move anything. The form also reads the background
 * colour of the box back from here and gives it to the amount field, which together with the
 * missing border makes the field blend into its row.
 */
import { coloursOf, type ThemeData } from '@kestrelvane/ui_base';
import { StyleSheet } from 'react-native';
import { Constants } from '../../kit/text/Constants';

export const createSwapStyle = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  // The direction button is a circle because its radius of 23 is half its side of 46; change them
  // together. The divider carries the space to the amount itself, since the body of a row has no
  // gap.
  return StyleSheet.create({
    view: { gap: 14, padding: 16 },
    box: { padding: 14, gap: 10, borderRadius: 12, backgroundColor: colours.surface },
    header: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
    soft: { fontSize: 12, lineHeight: 17, color: colours.textSoft },
    body: { height: 48, flexDirection: 'row', alignItems: 'center' },
    coin: { width: 116, height: 44, flexDirection: 'row', alignItems: 'center', gap: 8 },
    coinName: { flexShrink: 1, fontSize: 15, fontWeight: Constants.bold, color: colours.text },
    arrow: { width: 12, height: 6, tintColor: colours.textSoft },
    divider: { width: 1, height: 24, marginRight: 12, backgroundColor: colours.edge },
    field: { flex: 1, borderWidth: 0 },
    estimate: { flex: 1, fontSize: 15, textAlign: 'right', color: colours.text },
    none: { color: colours.textFaint },
    bar: { flexDirection: 'row', alignItems: 'center', gap: 14 },
    direction: {
      width: 46,
      height: 46,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 23,
      backgroundColor: colours.field,
    },
    directionIcon: { width: 20, height: 20, tintColor: colours.text },
    button: { flex: 1 },
  });
};
