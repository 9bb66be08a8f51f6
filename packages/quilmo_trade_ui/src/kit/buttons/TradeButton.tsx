/*
 * Renders a pill with a centred text in the brand colours, or in muted ones while `isError` is
 * set. The flag never reaches the touchable as `disabled`, so both looks send presses down the
 * same `decides` path.
 */
import { useColours } from '@kestrelvane/ui_base';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { Constants } from '../text/Constants';
import { ButtonText } from './ButtonText';
import { TouchableOpacity } from './TouchableOpacity';

interface TradeButtonProps {
  onPress: () => void;
  text: string;
  /** Greys the button. It still reports presses, so that the parent can say what is wrong. */
  isError?: boolean;
  /**
   * Comes last in the list, so it can change the height or even the error fill.
   */
  style?: StyleProp<ViewStyle>;
}

export const TradeButton = ({ onPress, text, isError = false, style }: TradeButtonProps) => {
  const colours = useColours();
  return (
    <TouchableOpacity
      decides
      onPress={onPress}
      style={[styles.pill, { backgroundColor: isError ? colours.field : colours.brand }, style]}
    >
      <ButtonText style={[styles.text, { color: isError ? colours.textSoft : colours.onBrand }]}>
        {text}
      </ButtonText>
    </TouchableOpacity>
  );
};

/**
 * The radius of 52 keeps the ends fully round up to a height of 104, should `style` raise it from
 * 46.
 */
const styles = StyleSheet.create({
  pill: {
    height: 46,
    borderRadius: 52,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 12,
  },
  text: { fontSize: 15, fontWeight: Constants.bold },
});
