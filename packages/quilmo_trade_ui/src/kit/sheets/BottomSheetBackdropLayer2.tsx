import { useTheme } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';

/**
 * Darkens the screen behind a sheet of the trading screens. A tap on the backdrop doesn't close the
 * sheet.
 */
export const BottomSheetBackdropLayer2 = () => {
  const { isLight } = useTheme();
  return <View style={[styles.layer, { opacity: isLight ? 0.35 : 0.75 }]} />;
};

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, backgroundColor: '#000000' },
});
