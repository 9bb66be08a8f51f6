/*
 * Draws the three column titles above a list, the last two with an extra style from the shared row
 * styles; each title is cut to one line instead of wrapping.
 */
import { Text } from '@kestrelvane/ui_base';
import { View } from 'react-native';
import { useRowStyles } from './rowStyles';

interface ListHeaderProps {
  left: string;
  middle: string;
  right: string;
}

export const ListHeader = ({ left, middle, right }: ListHeaderProps) => {
  const styles = useRowStyles();
  return (
    <View style={styles.header}>
      <Text style={styles.headerText} numberOfLines={1}>
        {left}
      </Text>
      <Text style={[styles.headerText, styles.right]} numberOfLines={1}>
        {middle}
      </Text>
      <Text style={[styles.headerText, styles.right]} numberOfLines={1}>
        {right}
      </Text>
    </View>
  );
};
