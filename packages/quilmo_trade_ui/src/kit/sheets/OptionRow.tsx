/*
 * Draws one option of a list as a bordered row that acts as a radio button, with a tint and a
 * check mark when it is chosen. The row keeps no state: a press only calls `onPress`, and the look
 * changes once the parent passes a new `isChosen`.
 */
import { useColours } from '@kestrelvane/ui_base';
import { Image, StyleSheet } from 'react-native';
import check from '../../resource/images/check.png';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { Constants } from '../text/Constants';
import { PText } from '../text/PText';

interface OptionRowProps {
  name: string;
  isChosen: boolean;
  onPress: () => void;
}

export const OptionRow = ({ name, isChosen, onPress }: OptionRowProps) => {
  const { text, edge, brand, brandTint } = useColours();
  // Both looks set a border colour for the same one-point border, so choosing a row doesn't shift
  // its content.
  const look = isChosen
    ? { borderColor: brand, backgroundColor: brandTint }
    : { borderColor: edge };
  return (
    <TouchableOpacity
      accessibilityRole="radio"
      aria-checked={isChosen}
      onPress={onPress}
      style={[styles.row, look]}
      touchViewStyle={styles.content}
    >
      <PText style={[styles.name, { color: isChosen ? brand : text }]}>{name}</PText>
      {isChosen && <Image source={check} style={[styles.check, { tintColor: brand }]} />}
    </TouchableOpacity>
  );
};

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    height: 48,
    marginTop: 10,
    paddingHorizontal: 16,
    borderWidth: 1,
    borderRadius: 12,
  },
  content: { flex: 1 },
  name: { flex: 1, fontSize: 15, fontWeight: Constants.bold },
  check: { width: 16, height: 16 },
});
