/*
 * Renders the given rows in order, followed by the copy button. The card does no copying itself: a
 * press only calls `onCopy`, and the caller has the values.
 */
import { useColours } from '@kestrelvane/ui_base';
import { Image, StyleSheet, View } from 'react-native';
import { TouchableOpacity } from '../../../kit/buttons/TouchableOpacity';
import { Constants } from '../../../kit/text/Constants';
import { PText } from '../../../kit/text/PText';
import arrow from '../../../resource/images/arrow_right_16.png';

interface StrategyCardProps {
  /**
   * Titles have to differ from each other, because each one is the React key of its row. A
   * `colour` applies to the title and the value alike; without it, the title is softer than the
   * value.
   */
  rows: readonly { title: string; value: string; colour?: string }[];
  copyText: string;
  onCopy: () => void;
}

/**
 * Shows the parameters that the bot service proposes for a grid. A button copies them into the form
 * where users set all parameters themselves.
 */
export const StrategyCard = ({ rows, copyText, onCopy }: StrategyCardProps) => {
  const { text, textSoft, field, edge, brand } = useColours();
  return (
    <View style={[styles.card, { backgroundColor: field }]}>
      {rows.map(({ title, value, colour }) => (
        <View key={title} style={styles.row}>
          <PText style={[styles.text, { color: colour ?? textSoft }]}>{title}</PText>
          <PText style={[styles.text, styles.value, { color: colour ?? text }]}>{value}</PText>
        </View>
      ))}
      <TouchableOpacity
        onPress={onCopy}
        style={[styles.copy, { borderColor: edge }]}
        touchViewStyle={styles.copyContent}
      >
        <View style={styles.copyContent}>
          <PText style={[styles.text, { color: brand }]}>{copyText}</PText>
          <Image source={arrow} style={[styles.arrow, { tintColor: brand }]} />
        </View>
      </TouchableOpacity>
    </View>
  );
};

/**
 * Titles and values can both shrink, so long ones wrap inside the card, and `minHeight` lets the
 * row grow with them. `copyContent` is used twice, as `touchViewStyle` and for the `View` inside
 * the button, so a change to its padding counts double: 6 + 6 equals the 12 of the rows.
 */
const styles = StyleSheet.create({
  card: { paddingTop: 8, borderRadius: 12 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 34,
    paddingHorizontal: 12,
    paddingVertical: 6,
    gap: 12,
  },
  text: { flexShrink: 1, fontSize: 12, lineHeight: 17 },
  value: { fontWeight: Constants.bold, textAlign: 'right' },
  copy: { marginTop: 6, borderTopWidth: StyleSheet.hairlineWidth },
  copyContent: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    width: '100%',
    minHeight: 44,
    paddingHorizontal: 6,
  },
  arrow: { width: 16, height: 16 },
});
