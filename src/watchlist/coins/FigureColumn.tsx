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
 * A figure and, below it, a second one that explains it. Prices in dong or rupiah are long: they
 * shrink, since a cut figure reads as a smaller one.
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
