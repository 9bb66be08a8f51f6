/*
 * Draws a line half a point thick in the theme's divider colour, which `style` can override.
 */
import { useTheme } from '@kestrelvane/ui_base';
import { type StyleProp, View, type ViewStyle } from 'react-native';

export const HorizontalDivider = ({ style }: { style?: StyleProp<ViewStyle> }) => {
  const { colorDivider } = useTheme();
  return <View style={[{ borderTopWidth: 0.5, borderTopColor: colorDivider }, style]} />;
};
