/*
 * Lays out a title and its value at opposite ends of one row, with the title in the softer colour.
 */
import { coloursOf, type ThemeData } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { PText } from '../../../kit/text/PText';

interface FigureRowProps {
  theme: ThemeData;
  title: string;
  value: string;
}

/** One figure that follows from what was typed. */
export const FigureRow = ({ theme, title, value }: FigureRowProps) => {
  const { text, textSoft } = coloursOf(theme);
  return (
    <View style={styles.row}>
      <PText style={[styles.text, { color: textSoft }]}>{title}</PText>
      <PText style={[styles.text, styles.value, { color: text }]}>{value}</PText>
    </View>
  );
};

/**
 * Only the value may shrink: a long one wraps and stays aligned to the right, while the title
 * keeps its full width.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
  text: { flexShrink: 0, fontSize: 12, lineHeight: 18 },
  value: { flexShrink: 1, textAlign: 'right' },
});
