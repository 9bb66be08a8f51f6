import { Text } from '@kestrelvane/ui_base';
import type { StyleProp, TextStyle } from 'react-native';

interface TabBarLabelProps {
  style?: StyleProp<TextStyle>;
  label: string;
  /**
   * The colour of the text: the navigator passes one for the focused label and one for the others.
   */
  color: string;
  focused?: boolean;
}

/** The label of a tab in the top tab bar of React Navigation. */
export const TabBarLabel = ({ style, label, color }: TabBarLabelProps) => (
  <Text style={[style, { color }]}>{label}</Text>
);
