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

/** `text` lies in its line as a part of its own: the line's own widths are rounded figures. */
function shrink(line: HTMLElement, text: Element, fullSize: number) {
  let size = fullSize;
  line.style.fontSize = `${size}px`;
  // Widths grow with the font size, but not evenly where letters are fitted to whole pixels.
  for (let tries = 0; tries < 4; tries++) {
    const share = line.getBoundingClientRect().width / text.getBoundingClientRect().width;
    if (!(share < 1)) return;
    size = Math.floor(size * share * 10) / 10;
    line.style.fontSize = `${size}px`;
  }
}

/** A text of one line whose font shrinks until the line fits. */
export function AutoTextView({ text, textSize, fontSize, textAlignVertical, ...props }: Props) {
  const line = useRef<Text & HTMLElement>(null);
  const style: TextStyle = StyleSheet.flatten(props.style) ?? {};
  const fullSize = textSize ?? fontSize ?? style.fontSize ?? 14;

  // After every drawing: each may have changed the text, its font or the room for it.
  useLayoutEffect(() => {
    const element = line.current;
    const content = element?.firstElementChild;
    if (!element || !content) return;
    shrink(element, content, fullSize);
    const observer = new ResizeObserver(() => shrink(element, content, fullSize));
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
        <Text>{text}</Text>
      </Text>
    </View>
  );
}
