import { Text } from '@kestrelvane/ui_base';
import { type StyleProp, type TextStyle, View } from 'react-native';
import { useRowStyles } from '../rowStyles';

interface FigureColumnProps {
  value: string;
  detail?: string;
  valueStyle?: StyleProp<TextStyle>;
  detailStyle?: StyleProp<TextStyle>;
}

/** A figure and, below it, a second one that explains it. */
export const FigureColumn = ({ value, detail, valueStyle, detailStyle }: FigureColumnProps) => {
  const styles = useRowStyles();
  return (
    <View style={styles.column}>
      <Text style={[styles.strong, styles.right, valueStyle]} numberOfLines={1}>
        {value}
      </Text>
      {detail !== undefined && (
        <Text style={[styles.faint, styles.right, detailStyle]} numberOfLines={1}>
          {detail}
        </Text>
      )}
    </View>
  );
};
