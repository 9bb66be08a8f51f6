/*
 * Shows the description of a sheet in the theme's text colour, cut off after a given number of
 * lines.
 */
import { useColours } from '@kestrelvane/ui_base';
import { StyleSheet } from 'react-native';
import { PText } from '../../../kit/text/PText';

interface SheetDescProps {
  desc: string;
  /**
   * Longer texts are truncated, so a caller with more text must raise it.
   */
  numberOfLines?: number;
}

export const SheetDesc = ({ desc, numberOfLines = 2 }: SheetDescProps) => {
  const { text } = useColours();
  return (
    <PText numberOfLines={numberOfLines} style={[styles.text, { color: text }]}>
      {desc}
    </PText>
  );
};

const styles = StyleSheet.create({
  text: { width: '100%', paddingHorizontal: 30, fontSize: 14, lineHeight: 20 },
});
