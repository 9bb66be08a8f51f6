import { type ThemeData, useStyle } from '@kestrelvane/ui_base';
import { StyleSheet } from 'react-native';
import { Constants } from '../device/Constants';

const createStyles = (theme: ThemeData) =>
  StyleSheet.create({
    flex1: { flex: 1 },
    flexRow: { flexDirection: 'row' },
    contentContainerStyle: { paddingBottom: Constants.safeBottom },
    /** The box around the loading indicator or the text of an empty list. */
    emptyContainer: { height: 96, alignItems: 'center', justifyContent: 'center' },
    emptyText: { fontSize: 12, color: theme.colorTextAccent },
  });

/** Styles that pages with lists share. */
export const useAppStyle = () => useStyle(createStyles);
