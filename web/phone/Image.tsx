import type { ImageProps, ImageStyle, ViewStyle } from 'react-native';
import { StyleSheet, View } from 'react-native-web';

/** How much of its box a picture fills. */
const sizes = {
  cover: 'cover',
  contain: 'contain',
  stretch: '100% 100%',
  repeat: 'auto',
  center: 'auto',
  none: 'auto',
} satisfies Record<NonNullable<ImageStyle['resizeMode']>, string>;

/** The address of a picture: one of the app's own is its address itself. */
function addressOf(source: unknown): string | undefined {
  if (typeof source === 'string') return source;
  return typeof source === 'object' && source && 'uri' in source ? String(source.uri) : undefined;
}

const SVG = 'http://www.w3.org/2000/svg';
const tints = new Map<string, string>();

/** A filter that gives all that is drawn one colour. The page holds one for each colour. */
function tint(colour: string): string {
  const known = tints.get(colour);
  if (known) return known;
  const make = (name: string, attributes: Record<string, string>, ...children: Element[]) => {
    const element = document.createElementNS(SVG, name) as SVGElement;
    for (const [attribute, value] of Object.entries(attributes)) {
      element.setAttribute(attribute, value);
    }
    element.append(...children);
    return element;
  };
  const id = `tint-${tints.size}`;
  const paint = make('feFlood', { 'flood-color': colour });
  const cut = make('feComposite', { in2: 'SourceAlpha', operator: 'in' });
  const holder = make('svg', { width: '0', height: '0' }, make('filter', { id }, paint, cut));
  // Without a place on the page its colour would be black.
  holder.style.position = 'absolute';
  document.body.append(holder);
  const filter = `url(#${id})`;
  tints.set(colour, filter);
  return filter;
}

/**
 * A picture as one element. The toolkit's own takes three or four, measures each and loads it twice,
 * and lists are full of pictures.
 */
export function Image({ source, style, resizeMode, tintColor, accessibilityLabel }: ImageProps) {
  const {
    resizeMode: styledMode = 'cover',
    tintColor: styledTint,
    ...box
  } = StyleSheet.flatten(style) ?? {};
  const address = addressOf(source);
  const mode = resizeMode ?? styledMode;
  const colour = tintColor ?? styledTint;
  const drawn: ViewStyle = {
    backgroundImage: address && `url("${address}")`,
    backgroundSize: sizes[mode],
    backgroundPosition: 'center',
    backgroundRepeat: mode === 'repeat' ? 'repeat' : 'no-repeat',
    filter: colour && tint(String(colour)),
  };
  return (
    <View
      role={accessibilityLabel ? 'img' : undefined}
      aria-label={accessibilityLabel}
      style={[styles.picture, box, drawn]}
    />
  );
}

const styles = StyleSheet.create({ picture: { flexBasis: 'auto' } });
