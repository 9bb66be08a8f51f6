import { type ComponentProps, useLayoutEffect, useRef } from 'react';
import { StyleSheet, Text as WebText } from 'react-native-web';

type TextProps = ComponentProps<typeof WebText>;

/** `text` lies in its line as a part of its own: the line's own widths are rounded figures. */
function shrink(line: HTMLElement, text: HTMLElement, fullSize: number, leastScale: number) {
  let size = fullSize;
  line.style.fontSize = `${size}px`;
  // Widths grow with the font size, but not evenly where letters are fitted to whole pixels.
  for (let tries = 0; tries < 4; tries++) {
    const share = line.getBoundingClientRect().width / text.getBoundingClientRect().width;
    // A line that is as wide as its text differs from it by a hair.
    if (!(share < 0.995)) return;
    size = Math.max(Math.floor(size * share * 10) / 10, fullSize * leastScale);
    line.style.fontSize = `${size}px`;
  }
}

const FittingText = ({ minimumFontScale = 0, children, ...props }: TextProps) => {
  const content = useRef<WebText & HTMLElement>(null);
  const { fontSize = 14 } = StyleSheet.flatten(props.style) ?? {};

  // After every drawing: each may have changed the text, its font or the room for it.
  useLayoutEffect(() => {
    const text = content.current;
    const line = text?.parentElement;
    if (!text || !line) return;
    const adjust = () => shrink(line, text, fontSize, minimumFontScale);
    adjust();
    const observer = new ResizeObserver(adjust);
    if (line.parentElement) observer.observe(line.parentElement);
    return () => observer.disconnect();
  });

  return (
    <WebText {...props}>
      <WebText ref={content}>{children}</WebText>
    </WebText>
  );
};

/** The toolkit doesn't know how to shrink a font until its line fits. */
export function Text({ adjustsFontSizeToFit, ...props }: TextProps) {
  return adjustsFontSizeToFit ? <FittingText {...props} /> : <WebText {...props} />;
}
