/*
 * Renders one line of figures: a title in the soft text colour on the left and its value on the
 * right, bold when `isStrong` is set.
 */
import { useColours } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { Constants } from '../../kit/text/Constants';
import { PText } from '../../kit/text/PText';

interface FigureRowProps {
  title: string;
  value: string;
  isStrong?: boolean;
}

export const FigureRow = ({ title, value, isStrong }: FigureRowProps) => {
  const { text, textSoft } = useColours();
  return (
    <View style={styles.row}>
      <PText style={[styles.text, { color: textSoft }]}>{title}</PText>
      <PText style={[styles.text, styles.value, isStrong && styles.strong, { color: text }]}>
        {value}
      </PText>
    </View>
  );
};

/**
 * When the row is too narrow, the value gives way and the title keeps its full width.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
  text: { flexShrink: 0, fontSize: 12, lineHeight: 18 },
  value: { flexShrink: 1, textAlign: 'right' },
  strong: { fontWeight: Constants.bold },
});
