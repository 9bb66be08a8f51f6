/*
 * Builds the styles of the chart settings sheet from the theme: scrolling content in rows of
 * cells, with a bar of buttons pinned over its lower edge.
 */
import { coloursOf, type ThemeData } from '@kestrelvane/ui_base';
import { StyleSheet } from 'react-native';
import { Constants } from '../../device/Constants';

/**
 * Cells share the width of their row equally, so a short row needs blank cells to keep its columns
 * in line with the others. The bar's bottom padding is the device's `bottomOffset`. Its shadow is
 * given twice, because iOS reads the `shadow…` values and Android uses `elevation`.
 */
export const IndicatorSettingBottomStyle = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    // The bar with the buttons covers the end of the content.
    content: { paddingHorizontal: 20, paddingBottom: 150 },
    title: {
      fontSize: 20,
      lineHeight: 28,
      textAlign: 'center',
      fontWeight: Constants.bold,
      color: colours.text,
    },
    section: { marginTop: 24, fontSize: 14, fontWeight: Constants.bold, color: colours.text },
    hint: { marginTop: 4, fontSize: 11, color: colours.textFaint },
    row: { flexDirection: 'row', gap: 8, marginTop: 12 },
    cell: { flex: 1 },
    bar: {
      position: 'absolute',
      left: 0,
      right: 0,
      bottom: 0,
      flexDirection: 'row',
      gap: 16,
      paddingTop: 12,
      paddingHorizontal: 20,
      paddingBottom: Constants.bottomOffset,
      backgroundColor: colours.surface,
      shadowColor: '#000000',
      shadowOffset: { width: 0, height: -2 },
      shadowOpacity: 0.06,
      shadowRadius: 6,
      elevation: 6,
    },
    button: { flex: 1 },
    cancel: { backgroundColor: colours.field },
    cancelText: { color: colours.brand },
    confirm: { backgroundColor: colours.brand },
    confirmText: { color: colours.onBrand },
  });
};
