import { Text, type TextProps } from '@kestrelvane/ui_base';
import { Children, useState } from 'react';
import { StyleSheet } from 'react-native';
import { Constants } from '../device/Constants';

const MAY_BREAK = /[ \u200B]/;

/** Of the longest line, when the words stand on so many lines as evenly as they can. */
function lengthOf(words: readonly string[], lines: number): number {
  const whole = words.join(' ').length;
  if (lines === 1) return whole;
  const breaks = words.slice(1).map((_, index) => index + 1);
  const broken = breaks.map((at) =>
    Math.max(words.slice(0, at).join(' ').length, lengthOf(words.slice(at), lines - 1)),
  );
  return Math.min(whole, ...broken);
}

/** Text whose font shrinks until it fits. Android needs help: its own shrinking starts too late. */
export const AutoFitText = ({
  style,
  children,
  onLayout,
  numberOfLines = 1,
  minimumFontScale = 0.05,
  ...props
}: TextProps) => {
  const { fontSize = 14 } = StyleSheet.flatten(style) ?? {};
  const [width, setWidth] = useState(0);
  const words = Children.toArray(children).join('').split(MAY_BREAK);
  const length = lengthOf(words, numberOfLines);
  const whole = width && length ? (width / length) * 2.2 : fontSize;
  const fitting = Math.min(Math.max(whole, fontSize * minimumFontScale), fontSize);
  return (
    <Text
      numberOfLines={numberOfLines}
      {...props}
      adjustsFontSizeToFit
      minimumFontScale={minimumFontScale}
      style={[style, Constants.isAndroid && { fontSize: fitting }]}
      onLayout={(event) => {
        onLayout?.(event);
        // A text that is only as wide as its letters must not shrink because it has shrunk.
        const { width: laidOut } = event.nativeEvent.layout;
        setWidth((widest) => Math.max(widest, laidOut));
      }}
    >
      {children}
    </Text>
  );
};
