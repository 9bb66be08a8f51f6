import type { ImageProps, ImageResizeMode, ViewStyle } from 'react-native';
import { StyleSheet, View } from 'react-native-web';
import { pictureRetries } from '../native/pictureRetries';

/** Returns the address of a picture. Imported pictures are already their address. */
function addressOf(source: unknown): string | undefined {
  if (typeof source === 'string') return source;
  return typeof source === 'object' && source && 'uri' in source ? String(source.uri) : undefined;
}

/**
 * Requests a background picture again if it has failed. Afterwards, it needs another address, such as
 * "btc.png#1700000000000": Safari and older Chromium remember which addresses have failed.
 */
function retryPicture(style: CSSStyleDeclaration, property: string): void {
  const picture = style.getPropertyValue(property);
  const address = /^url\("((?!data:)[^#"]+)/.exec(picture)?.[1];
  if (!address) return;
  const request = new window.Image();
  request.src = address;
  const wasLoadedBefore = request.complete;
  if (wasLoadedBefore) return;
  request.onload = () => {
    const isStillShown = style.getPropertyValue(property) === picture;
    if (isStillShown) style.setProperty(property, `url("${address}#${Date.now()}")`);
  };
}

pictureRetries.subscribe(() => {
  for (const { style } of document.querySelectorAll<HTMLElement>('[style*="url("]')) {
    retryPicture(style, 'background-image');
    retryPicture(style, '-webkit-mask-image');
  }
});

/**
 * Renders a picture as a single element. The component of react-native-web needs three or four,
 * measures each, and loads the picture twice, which slows down lists. Use that component if you
 * need `onLoad` or `onError`.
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
        // A tinted picture is a coloured area with the picture as its mask. The colour must also
        // stay when the user's system forces other colours. All browsers know the mask by its old
        // name, and Chromium knows no other before version 120. React Native Web adds old names
        // only to the styles of `StyleSheet.create`.
        colour && picture
          ? { backgroundColor: colour, WebkitMaskImage: picture, forcedColorAdjust: 'none' }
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

/** How a picture fills its box, and its position there. */
const modes = StyleSheet.create<Record<ImageResizeMode, ViewStyle>>({
  cover: filling('cover'),
  contain: filling('contain'),
  stretch: filling('100% 100%'),
  center: filling('auto'),
  none: filling('auto', '0'),
  repeat: filling('auto', '0', 'repeat'),
});
