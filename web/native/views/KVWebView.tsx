import { useEffect, useEffectEvent } from 'react';
import type { ViewProps } from 'react-native';
import { View } from 'react-native-web';
import { reachableAddress } from '../reachableAddress';

interface Props extends ViewProps {
  url: string;
  sharedCookies?: boolean;
  onLoadProgress?: (event: { nativeEvent: { progress: number; title?: string } }) => void;
  onNavigationStateChange?: (event: { nativeEvent: { url: string; title?: string } }) => void;
}

/** Shown as soon as a page is asked for: a frame tells nothing before it has loaded. */
const STARTED = 0.3;

/** Pages of other sites keep their titles to themselves. */
function readTitle(frame: HTMLIFrameElement): string | undefined {
  try {
    return frame.contentDocument?.title;
  } catch {
    return undefined;
  }
}

export function KVWebView(props: Props) {
  const { url, sharedCookies, onLoadProgress, onNavigationStateChange, ...others } = props;

  const start = useEffectEvent(() => onLoadProgress?.({ nativeEvent: { progress: STARTED } }));
  // biome-ignore lint/correctness/useExhaustiveDependencies: each address starts anew
  useEffect(() => start(), [url]);

  return (
    <View {...others}>
      <iframe
        src={reachableAddress(url)}
        title={url}
        // As on a phone, the page can't put itself in the app's place.
        sandbox="allow-scripts allow-same-origin allow-forms allow-popups allow-popups-to-escape-sandbox"
        style={{ flex: 1, border: 0, background: '#FFFFFF' }}
        onLoad={({ currentTarget }) => {
          const title = readTitle(currentTarget);
          onLoadProgress?.({ nativeEvent: { progress: 1, title } });
          onNavigationStateChange?.({ nativeEvent: { url, title } });
        }}
      />
    </View>
  );
}
