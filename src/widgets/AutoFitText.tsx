import { Text, type TextProps } from '@kestrelvane/ui_base';
import { Children, useState } from 'react';
import { StyleSheet } from 'react-native';
import { Constants } from '../device/Constants';

const BREAK_CHARACTERS = /[ \u200B]/;

/**
 * Returns the length of the longest line when the words are spread over the lines as evenly as
 * possible.
 */
function longestLineLength(words: readonly string[], lines: number): number {
  const lengthOnOneLine = words.join(' ').length;
  if (lines === 1) return lengthOnOneLine;
  const breaks = words.slice(1).map((_, index) => index + 1);
  const lengthsWithBreak = breaks.map((at) =>
    Math.max(words.slice(0, at).join(' ').length, longestLineLength(words.slice(at), lines - 1)),
  );
  return Math.min(lengthOnOneLine, ...lengthsWithBreak);
}

/**
 * A text whose font shrinks until the text fits. On Android, `adjustsFontSizeToFit` starts too
 * late, so the font size is estimated here.
 */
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
  const words = Children.toArray(children).join('').split(BREAK_CHARACTERS);
  const length = longestLineLength(words, numberOfLines);
  const fontSizeForWidth = width && length ? (width / length) * 2.2 : fontSize;
  const fittingFontSize = Math.min(
    Math.max(fontSizeForWidth, fontSize * minimumFontScale),
    fontSize,
  );
  return (
    <Text
      numberOfLines={numberOfLines}
      {...props}
      adjustsFontSizeToFit
      minimumFontScale={minimumFontScale}
      style={[style, Constants.isAndroid && { fontSize: fittingFontSize }]}
      onLayout={(event) => {
        onLayout?.(event);
        // Keeps the largest width: where the view is only as wide as its text, a smaller font makes
        // the view narrower, which would make the font smaller again.
        const { width: laidOut } = event.nativeEvent.layout;
        setWidth((widest) => Math.max(widest, laidOut));
      }}
    >
      {children}
    </Text>
  );
};
