import type { ComponentPropsWithRef } from 'react';
import { Text as PlatformText } from 'react-native';
import { textFontStyle } from './textFont';

export type TextProps = ComponentPropsWithRef<typeof PlatformText>;

/** Every text of the app. Ignores the phone's text size, which would break rows of numbers. */
export const Text = ({ style, ...props }: TextProps) => {
  const fontStyle = textFontStyle();
  return (
    <PlatformText
      allowFontScaling={false}
      {...props}
      style={fontStyle ? [fontStyle, style] : style}
    />
  );
};
