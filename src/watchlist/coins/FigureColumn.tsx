import { Text } from '@kestrelvane/ui_base';
import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { useRowStyles } from '../rowStyles';

interface FigureColumnProps {
  value: string;
  detail?: string;
  valueStyle?: StyleProp<TextStyle>;
  detailStyle?: StyleProp<TextStyle>;
}

/**
 * A column with a figure and a smaller one below. Long figures, such as prices in dong or rupiah,
 * shrink instead of being cut off: a price without its last digits would look like a lower price.
 */
export const FigureColumn = ({ value, detail, valueStyle, detailStyle }: FigureColumnProps) => {
  const styles = useRowStyles();
  return (
    <View style={styles.column}>
      <Text
        style={[styles.strong, styles.right, own.figure, valueStyle]}
        numberOfLines={1}
        adjustsFontSizeToFit
      >
        {value}
      </Text>
      {detail !== undefined && (
        <Text
          style={[styles.faint, styles.right, own.figure, detailStyle]}
          numberOfLines={1}
          adjustsFontSizeToFit
        >
          {detail}
        </Text>
      )}
    </View>
  );
};

const own = StyleSheet.create({ figure: { marginLeft: 8 } });
