import { type ComponentProps, createElement, type ReactNode, useLayoutEffect, useRef } from 'react';
import { StyleSheet, Text as WebText } from 'react-native-web';
import { minFontSize } from './minFontSize';

type TextProps = ComponentProps<typeof WebText>;

interface Line {
  element: HTMLElement;
  /**
   * The inline element that contains the text. Unlike the width of `element`, its width isn't
   * rounded.
   */
  text: HTMLElement;
  fullSize: number;
  minScale: number;
}

/**
 * A text may be wider than its line by this much: browsers calculate widths in 64ths of a pixel. A
 * text that is wider by more loses its last letters.
 */
const WIDTH_STEP = 1 / 64;

/** The lines that may no longer fit, by their element. */
const waiting = new Map<HTMLElement, Line>();

/**
 * Fits the font sizes of all waiting lines. All lines are changed together, then measured together:
 * a measurement between two changes would make the browser lay out the whole page again, and a list
 * of prices has many such lines.
 */
function fitLines(): void {
  let lines = Array.from(waiting.values(), (line) => ({ ...line, size: line.fullSize }));
  waiting.clear();
  for (const { element, size } of lines) element.style.fontSize = `${size}px`;
  // Makes several attempts, because widths don't grow evenly with the font size if letters are
  // aligned to whole pixels.
  for (let tries = 0; tries < 4 && lines.length > 0; tries++) {
    lines = lines.flatMap((line) => {
      const { element, text, size, fullSize, minScale } = line;
      const room = element.getBoundingClientRect().width;
      const needed = text.getBoundingClientRect().width;
      const isTooWide = needed - room > WIDTH_STEP;
      if (!isTooWide) return [];
      return {
        ...line,
        size: Math.max(Math.floor((size * room * 10) / needed) / 10, fullSize * minScale),
      };
    });
    for (const { element, size } of lines) element.style.fontSize = `${size}px`;
  }
}

/** Fits the line before the browser paints the last changes. */
function fitSoon(line: Line): void {
  if (waiting.size === 0) queueMicrotask(fitLines);
  waiting.set(line.element, line);
}

const FittingText = ({ minimumFontScale = 0, children, ...props }: TextProps) => {
  const content = useRef<WebText & HTMLElement>(null);
  const line = useRef<Line>(undefined);
  const { fontSize = 14 } = StyleSheet.flatten(props.style) ?? {};

  // Fits the line after every render, because the text, its font or the available width may have
  // changed.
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

const isText = (child: ReactNode) => typeof child === 'string' || typeof child === 'number';
const isEmpty = (child: ReactNode) => child == null || typeof child === 'boolean';
const wrapText = (child: ReactNode) => (isText(child) ? <span>{child}</span> : child);

/**
 * Leaves each text alone in its element, so that the page can be translated. A translator replaces
 * text nodes by elements, and React would go on changing or removing the nodes that it remembers:
 * texts would stay old, or the page would crash. If an element contains nothing but one text, React
 * sets the content of the element instead.
 */
function separateTexts(children: readonly ReactNode[]): ReactNode[] {
  const hasOnlyText = children.every((child) => isText(child) || isEmpty(child));
  if (hasOnlyText) return [children.filter(isText).join('')];
  return children.map(wrapText);
}

const MIN_LINE_HEIGHT = Math.ceil(minFontSize * 1.2);

/** Makes lines as high as their letters, which the browser may have enlarged. */
function withHighLines(style: TextProps['style']): TextProps['style'] {
  const { lineHeight, height } = StyleSheet.flatten(style) ?? {};
  const isTooLow = Number(lineHeight) < MIN_LINE_HEIGHT && height === undefined;
  return isTooLow ? [style, { lineHeight: MIN_LINE_HEIGHT }] : style;
}

/** A text that supports `adjustsFontSizeToFit`, which react-native-web lacks. */
export function Text({ adjustsFontSizeToFit, children, ...props }: TextProps) {
  const content = Array.isArray(children) ? separateTexts(children) : [children];
  const readableProps = minFontSize ? { ...props, style: withHighLines(props.style) } : props;
  return createElement(adjustsFontSizeToFit ? FittingText : WebText, readableProps, ...content);
}
