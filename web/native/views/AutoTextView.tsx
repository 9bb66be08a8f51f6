import { useLayoutEffect, useRef } from 'react';
import type { TextStyle, ViewProps } from 'react-native';
import { StyleSheet, Text, View } from 'react-native-web';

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

/** Widths grow with the font size, so one measurement at full size gives the size that fits. */
function shrink(text: HTMLElement, fullSize: number) {
  text.style.fontSize = `${fullSize}px`;
  const share = text.clientWidth / text.scrollWidth;
  if (share < 1) text.style.fontSize = `${Math.floor(fullSize * share * 10) / 10}px`;
}

/** A text of one line whose font shrinks until the line fits. */
export function AutoTextView({ text, textSize, fontSize, textAlignVertical, ...props }: Props) {
  const line = useRef<Text & HTMLElement>(null);
  const style: TextStyle = StyleSheet.flatten(props.style) ?? {};
  const fullSize = textSize ?? fontSize ?? style.fontSize ?? 14;

  // After every drawing: each may have changed the text, its font or the room for it.
  useLayoutEffect(() => {
    if (!line.current) return;
    const element = line.current;
    shrink(element, fullSize);
    const observer = new ResizeObserver(() => shrink(element, fullSize));
    if (element.parentElement) observer.observe(element.parentElement);
    return () => observer.disconnect();
  });

  return (
    <View style={[props.style, { justifyContent: alignment[textAlignVertical ?? 'auto'] }]}>
      <Text
        ref={line}
        numberOfLines={1}
        style={{
          color: props.color ?? style.color,
          fontFamily: style.fontFamily,
          fontWeight: props.fontWeight ?? style.fontWeight,
          textAlign: props.textAlign ?? style.textAlign,
        }}
      >
        {text}
      </Text>
    </View>
  );
}
