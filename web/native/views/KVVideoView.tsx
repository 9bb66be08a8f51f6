/*
 * Plays a clip in the browser's own video element and reports a failure in the event form of React
 * Native, with its data under `nativeEvent`.
 */
import type { ViewProps } from 'react-native';
import { View } from 'react-native-web';

interface Props extends ViewProps {
  source: string | { uri: string };
  /**
   * `code` and `message` are undefined if the element gives no error object.
   */
  onError?: (event: { nativeEvent: { error: { code?: number; message?: string } } }) => void;
}

export function KVVideoView({ source, onError, ...others }: Props) {
  return (
    <View {...others}>
      {/* biome-ignore lint/a11y/useMediaCaption: the clips have no sound */}
      <video
        src={typeof source === 'string' ? source : source.uri}
        controls
        autoPlay
        playsInline
        style={{ width: '100%', height: '100%', objectFit: 'contain' }}
        onError={({ currentTarget: { error } }) =>
          onError?.({ nativeEvent: { error: { code: error?.code, message: error?.message } } })
        }
      />
    </View>
  );
}
