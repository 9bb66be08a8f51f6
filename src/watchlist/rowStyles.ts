/*
 * Holds the styles that the rows and headers of the watchlists share, with colours from the
 * current theme. Components get them from `useRowStyles` and put their own styles after them where
 * they differ.
 */
import { type ThemeData, useStyle } from '@kestrelvane/ui_base';
import { StyleSheet } from 'react-native';
import { Constants } from '../device/Constants';

/**
 * Includes the hairline below the row, as React Native counts borders as part of the height.
 * `rowBox` gives the box around a row the same height.
 */
export const ROW_HEIGHT = 65;
export const HEADER_HEIGHT = 24;

const createStyles = (theme: ThemeData) =>
  StyleSheet.create({
    row: {
      height: ROW_HEIGHT,
      flexDirection: 'row',
      alignItems: 'center',
      paddingHorizontal: 16,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: theme.c_F2F4F7_26282C,
    },
    header: {
      height: HEADER_HEIGHT,
      flexDirection: 'row',
      alignItems: 'center',
      paddingHorizontal: 16,
      backgroundColor: theme.c_F8F9FB_000000,
    },
    headerText: { flex: 1, fontSize: 11, color: theme.c_AEB2BD_5C6068 },
    column: { flex: 1 },
    right: { textAlign: 'right' },
    // The line height is fixed, since Chinese lines would otherwise be higher than Latin ones.
    strong: {
      fontSize: 15,
      lineHeight: 18,
      fontWeight: Constants.bold,
      color: theme.c_292C33_FFFFFF,
    },
    faint: { marginTop: 2, fontSize: 11, lineHeight: 14, color: theme.c_6E727D_9AA0AA },
    rise: { color: theme.c_increase_1 },
    fall: { color: theme.c_decrease_1 },
    footer: { textAlign: 'center', fontSize: 12, color: theme.c_AEB2BD_5C6068 },
  });

/**
 * `createStyles` is defined outside, so `useStyle` gets the same function at each render.
 */
export const useRowStyles = () => useStyle(createStyles);
