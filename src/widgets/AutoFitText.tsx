import { Text, type TextProps } from '@kestrelvane/ui_base';
import { Children, useState } from 'react';
import { StyleSheet } from 'react-native';
import { Constants } from '../device/Constants';

const lengthOf = (children: TextProps['children']) =>
  Children.toArray(children).reduce<number>((length, part) => length + String(part).length, 0);

/** One line whose font shrinks until it fits. Android needs help: its own shrinking starts too late. */
export const AutoFitText = ({ style, children, onLayout, ...props }: TextProps) => {
  const { fontSize = 14 } = StyleSheet.flatten(style) ?? {};
  const [width, setWidth] = useState(0);
  const length = lengthOf(children);
  const fitting = width && length ? Math.min((width / length) * 2.2, fontSize) : fontSize;
  return (
    <Text
      numberOfLines={1}
      {...props}
      adjustsFontSizeToFit
      minimumFontScale={0.05}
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
