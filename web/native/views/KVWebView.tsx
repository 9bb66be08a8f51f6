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

/**
 * The progress that is shown while a page loads, because a frame reports nothing before it has
 * loaded.
 */
const STARTED = 0.3;

/**
 * Returns the title of the page in a frame; undefined for pages of other sites, whose titles can't
 * be read.
 */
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
  // biome-ignore lint/correctness/useExhaustiveDependencies: the progress starts again for each address
  useEffect(() => start(), [url]);

  return (
    <View {...others}>
      <iframe
        src={reachableAddress(url)}
        title={url}
        // The sandbox prevents the page from replacing the app, as on a phone.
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
