/*
 * Joins its children into one string and gives it to `AutoTextView`: as `text` on Android,
 * elsewhere as a child.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { AutoTextView, type AutoTextViewProps } from './AutoTextView';
import { Constants } from './Constants';

interface TextFitProps extends AutoTextViewProps {
  /** Overrides the style on Android only, where the text needs a fixed size. */
  frameAndroid?: StyleProp<TextStyle>;
}

/**
 * JSX such as `{5} USD` arrives as an array; `String` alone would put a comma between its parts.
 */
const joinedText = (children: ReactNode) =>
  Array.isArray(children) ? children.join('') : String(children);

export const TextFit = ({ children, style, frameAndroid, ...props }: TextFitProps) => {
  const text = joinedText(children);
  if (!Constants.isAndroid) {
    return (
      <AutoTextView {...props} style={StyleSheet.flatten(style)}>
        {text}
      </AutoTextView>
    );
  }
  // Flattened because colour and font size are also passed as separate properties. `frameAndroid`
  // comes second and wins.
  const flat = StyleSheet.flatten([style, frameAndroid]);
  return (
    <AutoTextView
      {...props}
      sizeToFit
      numberOfLines={1}
      style={flat}
      text={text}
      color={flat.color}
      textSize={flat.fontSize}
      textAlignVertical="center"
    />
  );
};
