/*
 * Gives text fields a common look, built from the theme: the frame, the input, the raised label
 * and the tags.
 */
import { type ThemeData, useStyle } from '@kestrelvane/ui_base';
import { StyleSheet } from 'react-native';

/**
 * The border is two hairlines wide but at most 1: a hairline of 1/3 gives 2/3, and a hairline of 1
 * is capped at 1.
 */
const createStyles = (theme: ThemeData) =>
  StyleSheet.create({
    container: {
      flexDirection: 'row',
      height: 47,
      borderWidth: Math.min(1, 2 * StyleSheet.hairlineWidth),
      borderRadius: 12,
    },
    input: {
      flex: 1,
      minWidth: 0,
      paddingLeft: 15,
      paddingRight: 5,
      paddingVertical: 0,
      fontSize: 14,
      color: theme.colorTextAccent,
    },
    // The label's background hides the field's border behind the raised label.
    label: {
      paddingHorizontal: 5,
      color: theme.c_AEB2BD_5C6068,
      backgroundColor: theme.c_FFFFFF_17191C,
    },
    tags: { flexDirection: 'row', alignItems: 'center', marginRight: 8 },
    tag: {
      marginLeft: 5,
      paddingHorizontal: 13,
      paddingVertical: 7,
      borderRadius: 9,
      backgroundColor: theme.c_F2F4F7_26282C,
    },
    tagText: { fontSize: 12, color: theme.isLight ? '#292C33' : 'white' },
  });

/**
 * Hands over the same module-level function on each render.
 */
export const useTextInputStyle = () => useStyle(createStyles);
