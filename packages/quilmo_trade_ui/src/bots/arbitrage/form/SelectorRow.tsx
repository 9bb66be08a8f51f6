/*
 * Draws a bordered row with an optional coin icon, a text and a down arrow, which the forms use as
 * a button to open a page or a list. It keeps no choice of its own: the caller changes `text` and
 * `coin` after the user has chosen.
 */
import { useColours } from '@kestrelvane/ui_base';
import { Image, StyleSheet, View } from 'react-native';
import { TouchableOpacity } from '../../../kit/buttons/TouchableOpacity';
import { IconCoinMarket } from '../../../kit/text/IconCoinMarket';
import { PText } from '../../../kit/text/PText';
import arrowDown from '../../../resource/images/icon/arrow_down.png';

interface SelectorRowProps {
  text: string;
  /** The coin whose icon stands before the text. */
  coin?: string;
  onPress: () => void;
}

export const SelectorRow = ({ text, coin, onPress }: SelectorRowProps) => {
  const { edge, text: color } = useColours();
  return (
    <TouchableOpacity
      onPress={onPress}
      style={[styles.box, { borderColor: edge }]}
      touchViewStyle={styles.row}
    >
      <View style={styles.row}>
        {coin && <IconCoinMarket target={coin} size={14} />}
        <PText style={[styles.text, { color }]}>{text}</PText>
        <Image source={arrowDown} style={[styles.arrow, { tintColor: color }]} />
      </View>
    </TouchableOpacity>
  );
};

/**
 * `row` styles both the touch view and the view inside it. Its full width, with `flex: 1` on the
 * text, pushes the arrow to the far end.
 */
const styles = StyleSheet.create({
  box: {
    justifyContent: 'center',
    height: 44,
    paddingHorizontal: 15,
    borderWidth: 0.5,
    borderRadius: 12,
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: 6, width: '100%' },
  text: { flex: 1, fontSize: 14 },
  arrow: { width: 10, height: 5 },
});
