/*
 * Renders a full-width bar with a centred text. `error` changes only the colours and isn't passed
 * on as `disabled`, which is why presses still arrive. They take the `decides` path of the
 * touchable, which may drop a repeat after a result.
 */
import { type ThemeData, useTheme } from '@kestrelvane/ui_base';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { isQuilmoProduct } from '../host/isQuilmoProduct';
import { Constants } from '../text/Constants';
import { ButtonText } from './ButtonText';
import { TouchableOpacity } from './TouchableOpacity';

interface CreateButtonProps {
  onPress: () => void;
  text: string;
  /** Greys the button. It still reports presses, so that the parent can say what is wrong. */
  error?: boolean;
  bgColor?: string;
  /**
   * Applied last, so it can override the size, the margin and even the fill.
   */
  style?: StyleProp<ViewStyle>;
}

/**
 * The error grey wins over `bgColor`, and `bgColor` over the product's default. With `error` set
 * and a `bgColor` of '#000000', the light theme still gives '#E5E5E5'.
 */
const fillColour = (theme: ThemeData, error: boolean, bgColor?: string) => {
  if (error) {
    return theme.isLight ? '#E5E5E5' : '#414451';
  }
  return bgColor ?? (isQuilmoProduct() ? theme.colorAccent2 : '#3C93EF');
};

export const CreateButton = ({
  onPress,
  text,
  error = false,
  bgColor,
  style,
}: CreateButtonProps) => {
  const theme = useTheme();
  return (
    <TouchableOpacity
      decides
      onPress={onPress}
      style={[styles.bar, { backgroundColor: fillColour(theme, error, bgColor) }, style]}
    >
      <ButtonText style={[styles.text, { color: error ? theme.c_6E727D_1 : '#ffffff' }]}>
        {text}
      </ButtonText>
    </TouchableOpacity>
  );
};

const styles = StyleSheet.create({
  bar: {
    width: '100%',
    height: 40,
    marginTop: 20,
    borderRadius: 2.5,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 12,
  },
  text: { fontSize: 15, fontWeight: Constants.bold },
});
