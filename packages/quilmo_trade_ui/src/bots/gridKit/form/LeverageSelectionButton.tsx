/*
 * Draws a chip with the present leverage and a down arrow. A press only calls `onPress`; the
 * caller changes the value.
 */
import { coloursOf, type ThemeData } from '@kestrelvane/ui_base';
import { Image, StyleSheet, View } from 'react-native';
import { TouchableOpacity } from '../../../kit/buttons/TouchableOpacity';
import { Constants } from '../../../kit/text/Constants';
import { PText } from '../../../kit/text/PText';
import arrowDown from '../../../resource/images/icon/arrow_down.png';

interface LeverageSelectionButtonProps {
  theme: ThemeData;
  leverageValue: number;
  onPress: () => void;
  disabled?: boolean;
}

export const LeverageSelectionButton = ({
  theme,
  leverageValue,
  onPress,
  disabled = false,
}: LeverageSelectionButtonProps) => {
  const { text, textFaint, field } = coloursOf(theme);
  // One colour for the text and the tint of the arrow, so that both fade together when the chip is
  // disabled.
  const color = disabled ? textFaint : text;
  // The chip is 28 high, and a `hitSlop` of 8 above and below asks for a touch area of 28 + 2 × 8
  // = 44.
  return (
    <TouchableOpacity
      onPress={onPress}
      disabled={disabled}
      hitSlop={8}
      style={[styles.chip, { backgroundColor: field }]}
    >
      <View style={styles.content}>
        <PText style={[styles.text, { color }]}>{`${leverageValue}x `}</PText>
        <Image source={arrowDown} style={[styles.arrow, { tintColor: color }]} />
      </View>
    </TouchableOpacity>
  );
};

const styles = StyleSheet.create({
  chip: { height: 28, paddingHorizontal: 12, borderRadius: 14, justifyContent: 'center' },
  content: { flexDirection: 'row', alignItems: 'center' },
  text: { fontSize: 12, fontWeight: Constants.bold },
  arrow: { width: 10, height: 5 },
});
