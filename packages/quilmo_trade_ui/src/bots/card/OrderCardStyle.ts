import type { ThemeData } from '@kestrelvane/ui_base';
import { StyleSheet } from 'react-native';

export const OrderCardStyle = (theme: ThemeData) =>
  StyleSheet.create({
    viewRootStyle: {
      paddingHorizontal: 12,
      paddingBottom: 12,
      backgroundColor: theme.c_F8F9FB_000000,
    },
    viewStyle: {
      paddingBottom: 12,
      borderRadius: 16,
      borderWidth: StyleSheet.hairlineWidth,
      borderColor: theme.c_F2F4F7_26282C,
      backgroundColor: theme.c_FFFFFF_17191C,
      overflow: 'hidden',
    },
    viewStyle_2: {
      borderRadius: 10,
      shadowColor: theme.separator,
      shadowOffset: { width: 2, height: 4 },
      shadowOpacity: 0.5,
      elevation: 4,
    },
    container: {
      height: 50,
      alignItems: 'center',
      justifyContent: 'center',
      borderTopLeftRadius: 25,
      borderTopRightRadius: 25,
    },
    indicator: { width: 32, height: 5, borderRadius: 11 },
  });
