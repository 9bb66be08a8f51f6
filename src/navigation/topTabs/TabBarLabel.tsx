import { Text } from '@kestrelvane/ui_base';
import type { StyleProp, TextStyle } from 'react-native';

interface TabBarLabelProps {
  style?: StyleProp<TextStyle>;
  label: string;
  /** The tint that the navigator gives to focused or to other labels. */
  color: string;
  focused?: boolean;
}

/** A label for the navigation platform's own top tab bar. */
export const TabBarLabel = ({ style, label, color }: TabBarLabelProps) => (
  <Text style={[style, { color }]}>{label}</Text>
);
