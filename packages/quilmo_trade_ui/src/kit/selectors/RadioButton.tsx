/*
 * Draws a bordered box with a text that acts as one radio button. It holds no state: the parent
 * passes `active` and changes it in response to `onPress`.
 */
import { coloursOf, type ThemeData } from '@kestrelvane/ui_base';
import {
  Pressable,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  type ViewStyle,
} from 'react-native';
import { Constants } from '../text/Constants';
import { PText } from '../text/PText';

interface RadioButtonProps {
  /**
   * Comes from the parent, which must pass the new theme when it changes.
   */
  theme: ThemeData;
  text: string;
  active: boolean;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
}

/**
 * `style` and `textStyle` are last in their arrays, so a colour in them also replaces the one that
 * shows the active state.
 */
export const RadioButton = ({
  theme,
  text,
  active,
  onPress,
  style,
  textStyle,
}: RadioButtonProps) => {
  const { brand, edge, field, textFaint } = coloursOf(theme);
  return (
    <Pressable
      role="radio"
      aria-checked={active}
      onPress={onPress}
      style={[styles.box, { backgroundColor: field, borderColor: active ? brand : edge }, style]}
    >
      <PText style={[styles.text, { color: active ? brand : textFaint }, textStyle]}>{text}</PText>
    </Pressable>
  );
};

const styles = StyleSheet.create({
  box: {
    flex: 1,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 5,
  },
  text: { fontSize: 13, fontWeight: Constants.bold },
});
