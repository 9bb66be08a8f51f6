import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { RefreshControlProps } from 'react-native';
import { View } from 'react-native-web';
import { followPull, PULL_DISTANCE } from './pullGesture';

/** How far the disc comes down. */
const LOWEST = 60;

/**
 * The frame that a scroll view puts around itself to be refreshed by a pull; the toolkit's own one
 * never hears any. As on Android, a disc comes down over the list, which stays where it is.
 */
export function RefreshControl({
  refreshing,
  onRefresh,
  enabled = true,
  colors,
  progressBackgroundColor,
  style,
  children,
}: RefreshControlProps) {
  const frame = useRef<View & HTMLElement>(null);
  const [pulled, setPulled] = useState(0);

  const refresh = useEffectEvent(() => {
    if (!refreshing) onRefresh?.();
  });
  useEffect(() => {
    if (!frame.current || !enabled) return;
    return followPull(frame.current, { onPull: setPulled, onRefresh: () => refresh() });
  }, [enabled]);

  const share = refreshing ? 1 : Math.min(1, pulled / PULL_DISTANCE);
  return (
    <View ref={frame} style={[style, { overflow: 'hidden' }]}>
      {children}
      {share > 0 && (
        <div
          className={refreshing ? 'phone-refresh phone-refresh-busy' : 'phone-refresh'}
          role="progressbar"
          aria-label="Refreshing"
          style={{
            opacity: share,
            top: LOWEST * (share - 1),
            rotate: `${share}turn`,
            color: colors?.[0]?.toString(),
            background: progressBackgroundColor?.toString(),
          }}
        />
      )}
    </View>
  );
}
