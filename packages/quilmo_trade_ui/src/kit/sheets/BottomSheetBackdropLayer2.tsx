import { ThemeName, useTheme } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';

/** Darkens what lies behind a sheet of the trading screens. A tap on it closes nothing. */
export const BottomSheetBackdropLayer2 = () => {
  const { name } = useTheme();
  return <View style={[styles.layer, { opacity: name === ThemeName.light ? 0.35 : 0.75 }]} />;
};

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, backgroundColor: '#000000' },
});
