/*
 * Draws a card with up to two rows, each with a title on the left and a value on the right. The
 * caller switches each row on by its flag; a title or value alone doesn't make it appear.
 */
import { useColours } from '@kestrelvane/ui_base';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Constants } from '../../../../kit/text/Constants';
import { PText } from '../../../../kit/text/PText';
import { HorizontalDivider } from '../../../../kit/widgets/HorizontalDivider';

interface HeaderBlockProps {
  renderTop?: boolean;
  topTitle?: string;
  topValue?: string;
  renderBottom?: boolean;
  bottomTitle?: string;
  bottomValue?: string;
  style?: StyleProp<ViewStyle>;
}

export const HeaderBlock = ({
  renderTop,
  topTitle,
  topValue,
  renderBottom,
  bottomTitle,
  bottomValue,
  style,
}: HeaderBlockProps) => {
  const { surface, text, textSoft } = useColours();
  const row = (title?: string, value?: string) => (
    <View style={styles.row}>
      <PText style={[styles.title, { color: textSoft }]}>{title}</PText>
      <PText style={[styles.value, { color: text }]}>{value}</PText>
    </View>
  );
  // The divider needs both rows, so a single row has no line. `style` comes last and can therefore
  // override the card's own margin or background.
  return (
    <View style={[styles.card, { backgroundColor: surface }, style]}>
      {renderTop && row(topTitle, topValue)}
      {renderTop && renderBottom && <HorizontalDivider />}
      {renderBottom && row(bottomTitle, bottomValue)}
    </View>
  );
};

/**
 * Only the title shrinks, so a long one wraps instead of pushing out the value, and `minHeight`
 * lets the row grow with it.
 */
const styles = StyleSheet.create({
  card: { marginTop: 10, paddingHorizontal: 14, borderRadius: 12 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
    minHeight: 52,
  },
  title: { flexShrink: 1, fontSize: 13, lineHeight: 18 },
  value: { fontSize: 13, lineHeight: 18, fontWeight: Constants.bold },
});
