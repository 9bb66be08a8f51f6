import type { ImageProps, ImageURISource } from 'react-native';
import { Image } from 'react-native-web';

/** The native part's built-in pictures, by the names that the app uses. */
const builtIn: Partial<Record<string, ImageURISource>> = {
  ic_avatar_default: {
    uri: new URL('../../../src/images/ic_avatar_default.png', import.meta.url).href,
  },
};

interface Props extends Omit<ImageProps, 'source'> {
  source: { url?: string; defaultSource?: string };
}

/** Shows the built-in picture until the one at `url` has loaded, or if it fails to load. */
export function KVImageView({ source: { url, defaultSource = '' }, ...props }: Props) {
  const fallback = builtIn[defaultSource];
  return <Image {...props} defaultSource={fallback} source={url ? { uri: url } : fallback} />;
}
