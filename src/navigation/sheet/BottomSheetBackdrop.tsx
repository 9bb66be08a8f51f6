import { useTheme } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { Constants } from '../../device/Constants';
import { KVBlurView } from '../../device/nativeViews';

const LIGHT_TINT = '#CDCED466';

export const BottomSheetBackdrop = () => {
  const { isDark } = useTheme();
  // Adds no tint in the dark theme, because the blur view already darkens the screen there.
  const tint = { backgroundColor: isDark ? '#00000000' : LIGHT_TINT };
  return (
    <View style={StyleSheet.absoluteFill}>
      <KVBlurView radius={3} dark={isDark} style={StyleSheet.absoluteFill} />
      <View style={[StyleSheet.absoluteFill, tint]} />
    </View>
  );
};

export const BottomSheetBackdropDarkOnly = () => {
  const { isDark } = useTheme();
  const tint = { backgroundColor: isDark ? '#000000CC' : LIGHT_TINT };
  return <View style={[StyleSheet.absoluteFill, tint]} />;
};

/**
 * Covers the screen behind the app's sheet. A tap on it does nothing: users drag the sheet down to
 * close it.
 */
export const BottomSheetBackdropLayer2 = Constants.isAndroid
  ? BottomSheetBackdrop
  : BottomSheetBackdropDarkOnly;
