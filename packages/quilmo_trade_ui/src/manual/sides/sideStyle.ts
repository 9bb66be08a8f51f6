import { coloursOf, type ThemeData } from '@kestrelvane/ui_base';
import { StyleSheet } from 'react-native';
import { Constants } from '../../kit/text/Constants';
import { enlargedWidth } from '../../kit/text/enlargedWidth';

/** Styles of forms with a panel to buy at the left and a panel to sell at the right. */
export const createSideStyle = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    sides: { flexDirection: 'row', gap: 14 },
    side: { flex: 1, minWidth: 0, gap: 14 },
    row: { flexDirection: 'row', justifyContent: 'space-between', alignItems: 'center', gap: 6 },
    title: { fontSize: 11, lineHeight: 16, color: colours.textSoft },
    value: {
      flexShrink: 1,
      fontSize: 11,
      lineHeight: 16,
      fontWeight: Constants.bold,
      textAlign: 'right',
      color: colours.text,
    },
    quotaTitle: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 4 },
    quotaIcon: { width: 12, height: 12 },
    chips: { height: 28 },
    field: { height: 40, borderRadius: 8, borderColor: colours.edge },
    // On an enlarged page, a long number is more important than the unit beside it.
    input: { minWidth: enlargedWidth(68), fontSize: 12, color: colours.text },
    suffix: { fontSize: 11, color: colours.textSoft },
  });
};
