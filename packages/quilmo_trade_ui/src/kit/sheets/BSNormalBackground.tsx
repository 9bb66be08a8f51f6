import { useTheme } from '@kestrelvane/ui_base';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

export const BSNormalBackground = ({ style }: { style?: StyleProp<ViewStyle> }) => {
  const theme = useTheme();
  return <View style={[style, styles.background, { backgroundColor: theme.c_FFFFFF_5 }]} />;
};

const styles = StyleSheet.create({
  background: { pointerEvents: 'none' },
});
