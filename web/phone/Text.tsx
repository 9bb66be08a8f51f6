import { type ComponentProps, useLayoutEffect, useRef } from 'react';
import { StyleSheet, Text as WebText } from 'react-native-web';

type TextProps = ComponentProps<typeof WebText>;

interface Line {
  element: HTMLElement;
  /** Lies in its line as a part of its own: the line's own widths are rounded figures. */
  text: HTMLElement;
  fullSize: number;
  minScale: number;
}

/** Browsers reckon in 64ths of a point. Whatever is wider by more costs a line its last letters. */
const WIDTH_STEP = 1 / 64;

/** What may no longer fit: the newest of each element. */
const waiting = new Map<HTMLElement, Line>();

/**
 * All lines are changed together and then measured together. A measurement between two changes has
 * the browser lay out the whole page, and a list of prices has many such lines.
 */
function fitLines(): void {
  let lines = Array.from(waiting.values(), (line) => ({ ...line, size: line.fullSize }));
  waiting.clear();
  for (const { element, size } of lines) element.style.fontSize = `${size}px`;
  // Widths grow with the font size, but not evenly where letters are fitted to whole pixels.
  for (let tries = 0; tries < 4 && lines.length > 0; tries++) {
    const tooWide = lines.map((line) => {
      const { element, text, size, fullSize, minScale } = line;
      const room = element.getBoundingClientRect().width;
      const needed = text.getBoundingClientRect().width;
      if (!(needed - room > WIDTH_STEP)) return [];
      return {
        ...line,
        size: Math.max(Math.floor((size * room * 10) / needed) / 10, fullSize * minScale),
      };
    });
    lines = tooWide.flat();
    for (const { element, size } of lines) element.style.fontSize = `${size}px`;
  }
}

/** Before the browser paints what has just been drawn. */
function fitSoon(line: Line): void {
  if (waiting.size === 0) queueMicrotask(fitLines);
  waiting.set(line.element, line);
}

const FittingText = ({ minimumFontScale = 0, children, ...props }: TextProps) => {
  const content = useRef<WebText & HTMLElement>(null);
  const line = useRef<Line>(undefined);
  const { fontSize = 14 } = StyleSheet.flatten(props.style) ?? {};

  // After every drawing: each may have changed the text, its font or the room for it.
  useLayoutEffect(() => {
    const text = content.current;
    const element = text?.parentElement;
    if (!text || !element) return;
    line.current = { element, text, fullSize: fontSize, minScale: minimumFontScale };
    fitSoon(line.current);
  });

  useLayoutEffect(() => {
    const room = content.current?.parentElement?.parentElement;
    if (!room) return;
    const observer = new ResizeObserver(() => line.current && fitSoon(line.current));
    observer.observe(room);
    return () => observer.disconnect();
  }, []);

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
