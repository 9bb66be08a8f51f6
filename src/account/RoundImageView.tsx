/*
 * Crops a picture to a circle, using the native image view for network pictures and React Native's
 * `Image` for other sources.
 */
import {
  Image,
  type ImageSourcePropType,
  type ImageStyle,
  type StyleProp,
  View,
  type ViewStyle,
} from 'react-native';
import { KVImageView } from '../device/nativeViews';

interface NetworkPicture {
  url: string;
  /** Name of a native image, shown until `url` has loaded. */
  defaultSource?: string;
}

interface RoundImageViewProps {
  size: number;
  /**
   * The key `url` decides: a `{ uri }` object or a bundled image's number goes to `Image`.
   */
  source: NetworkPicture | ImageSourcePropType;
  style?: StyleProp<ViewStyle>;
  imageStyle?: StyleProp<ImageStyle>;
}

export const RoundImageView = ({ size, source, style, imageStyle }: RoundImageViewProps) => {
  // Shared by frame and picture. With size 40, the radius is 20.
  const fill = { width: size, height: size };
  return (
    <View style={[fill, { borderRadius: size / 2, overflow: 'hidden' }, style]}>
      {typeof source === 'object' && 'url' in source ? (
        <KVImageView source={source} resizeMode="cover" style={[fill, imageStyle]} />
      ) : (
        <Image source={source} resizeMode="cover" style={[fill, imageStyle]} />
      )}
    </View>
  );
};
