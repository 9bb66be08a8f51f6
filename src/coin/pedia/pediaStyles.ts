/*
 * Builds the styles that the cards of the pedia page share, with colours from the current theme.
 * Components get them through `usePediaStyles` and keep further layout in styles of their own.
 */
import { coloursOf, type ThemeData, useStyle } from '@kestrelvane/ui_base';
import { StyleSheet } from 'react-native';
import { Constants } from '../../device/Constants';

/**
 * `wideColumn` gets twice the share of `column`: if a row is 312 wide, the gap takes 12, and the
 * columns get 200 and 100.
 */
const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    card: {
      paddingHorizontal: 16,
      paddingVertical: 18,
      borderBottomWidth: 8,
      borderBottomColor: colours.ground,
    },
    title: { fontSize: 15, fontWeight: Constants.bold, color: colours.text },
    row: { flexDirection: 'row', gap: 12, marginTop: 16 },
    column: { flex: 1 },
    wideColumn: { flex: 2 },
    label: { fontSize: 11, lineHeight: 15, color: colours.textSoft },
    value: {
      marginTop: 4,
      fontSize: 14,
      lineHeight: 19,
      fontWeight: Constants.bold,
      color: colours.text,
    },
    text: { marginTop: 12, fontSize: 13, color: colours.textSoft },
    rise: { color: colours.rise },
    fall: { color: colours.fall },
    fill: { backgroundColor: colours.brand },
    track: { backgroundColor: colours.field },
    link: { color: colours.brand },
  });
};

/**
 * The callers share one constant `createStyles`, so no new function is made in each render.
 */
export const usePediaStyles = () => useStyle(createStyles);
