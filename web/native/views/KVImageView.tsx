import type { ImageProps, ImageURISource } from 'react-native';
import { Image } from 'react-native-web';

/** Pictures built into the native part, by the names that the app gives. */
const builtIn: Partial<Record<string, ImageURISource>> = {
  ic_avatar_default: {
    uri: new URL('../../../src/images/ic_avatar_default.png', import.meta.url).href,
  },
};

interface Props extends Omit<ImageProps, 'source'> {
  source: { url?: string; defaultSource?: string };
}

/** Shows the built-in picture until the other one is there, and when it never comes. */
export function KVImageView({ source: { url, defaultSource = '' }, ...props }: Props) {
  const fallback = builtIn[defaultSource];
  return <Image {...props} defaultSource={fallback} source={url ? { uri: url } : fallback} />;
}
