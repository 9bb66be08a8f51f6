import type { ImageProps, ImageResizeMode, ViewStyle } from 'react-native';
import { StyleSheet, View } from 'react-native-web';

/** The address of a picture: one of the app's own is its address itself. */
function addressOf(source: unknown): string | undefined {
  if (typeof source === 'string') return source;
  return typeof source === 'object' && source && 'uri' in source ? String(source.uri) : undefined;
}

/** A browser doesn't ask again for a background that it couldn't load, unless it is set once more. */
function reloadPictures(): void {
  for (const { style } of document.querySelectorAll<HTMLElement>('[style*="url("]')) {
    for (const property of ['background-image', 'mask-image']) {
      const picture = style.getPropertyValue(property);
      style.removeProperty(property);
      style.setProperty(property, picture);
    }
  }
}
window.addEventListener('online', reloadPictures);

/**
 * A picture as one element. The toolkit's own takes three or four, measures each and loads it twice,
 * and lists are full of pictures. Whoever must know when a picture has come needs the toolkit's own.
 */
export function Image({ source, style, resizeMode, tintColor, ...view }: ImageProps) {
  const {
    resizeMode: styledMode = 'cover',
    tintColor: styledTint,
    ...box
  } = StyleSheet.flatten(style) ?? {};
  const address = addressOf(source);
  const picture = address && `url("${address}")`;
  const colour = tintColor ?? styledTint;
  return (
    <View
      role={view['aria-label'] ? 'img' : undefined}
      {...view}
      style={[
        modes[resizeMode ?? styledMode],
        box,
        // A tinted picture is cut out of its colour, which must stay where a user forces other ones.
        colour && picture
          ? { backgroundColor: colour, maskImage: picture, forcedColorAdjust: 'none' }
          : { backgroundImage: picture },
      ]}
    />
  );
}

const filling = (size: string, position = 'center', repeat = 'no-repeat'): ViewStyle => ({
  backgroundSize: size,
  backgroundPosition: position,
  backgroundRepeat: repeat,
  maskSize: size,
  maskPosition: position,
  maskRepeat: repeat,
});

/** How much of its box a picture fills, and where it lies. */
const modes = StyleSheet.create<Record<ImageResizeMode, ViewStyle>>({
  cover: filling('cover'),
  contain: filling('contain'),
  stretch: filling('100% 100%'),
  center: filling('auto'),
  none: filling('auto', '0'),
  repeat: filling('auto', '0', 'repeat'),
});
