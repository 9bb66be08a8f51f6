import type { ComponentPropsWithRef } from 'react';
import { Text as PlatformText } from 'react-native';
import { getTextRuleStyle } from './textFontRule';

export type TextProps = ComponentPropsWithRef<typeof PlatformText>;

/** Every text of the app. Ignores the phone's text size, which would break rows of numbers. */
export const Text = ({ style, ...props }: TextProps) => {
  const ruleStyle = getTextRuleStyle();
  return (
    <PlatformText
      allowFontScaling={false}
      {...props}
      style={ruleStyle ? [ruleStyle, style] : style}
    />
  );
};
