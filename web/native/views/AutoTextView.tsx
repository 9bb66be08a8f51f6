/*
 * Renders one line of text in a box. The box gets the whole style, but a `Text` inherits nothing
 * from a `View`, so the font, color and alignment are handed on separately, with the direct props
 * before the style.
 */
import type { TextStyle, ViewProps } from 'react-native';
import { StyleSheet, View } from 'react-native-web';
import { Text } from '../../phone/Text';

interface Props extends ViewProps, Pick<TextStyle, 'color' | 'textAlign' | 'fontWeight'> {
  text: string;
  textSize?: number;
  fontSize?: number;
  textAlignVertical?: 'auto' | 'top' | 'center' | 'bottom';
}

const alignment = {
  auto: 'flex-start',
  top: 'flex-start',
  center: 'center',
  bottom: 'flex-end',
} as const;

/** A text of one line whose font shrinks until the line fits. */
export function AutoTextView({ text, textSize, fontSize, textAlignVertical, ...props }: Props) {
  // `style` may be a nested array or missing; flattened, its single fields can be read.
  const style: TextStyle = StyleSheet.flatten(props.style) ?? {};
  return (
    <View style={[props.style, { justifyContent: alignment[textAlignVertical ?? 'auto'] }]}>
      <Text
        numberOfLines={1}
        adjustsFontSizeToFit
        style={{
          color: props.color ?? style.color,
          fontFamily: style.fontFamily,
          fontSize: textSize ?? fontSize ?? style.fontSize,
          fontWeight: props.fontWeight ?? style.fontWeight,
          textAlign: props.textAlign ?? style.textAlign,
        }}
      >
        {text}
      </Text>
    </View>
  );
}
