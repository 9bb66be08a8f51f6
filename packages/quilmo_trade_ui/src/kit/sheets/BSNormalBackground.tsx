/*
 * Fills a sheet's background with the theme's surface colour, which overrides one in the given
 * style, and lets touches pass through.
 */
import { useColours } from '@kestrelvane/ui_base';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

export const BSNormalBackground = ({ style }: { style?: StyleProp<ViewStyle> }) => {
  const colours = useColours();
  return <View style={[style, styles.background, { backgroundColor: colours.surface }]} />;
};

const styles = StyleSheet.create({
  background: { pointerEvents: 'none' },
});
