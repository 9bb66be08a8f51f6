import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import type { RefreshControlProps } from 'react-native';
import { followPull, PULL_DISTANCE } from './pullGesture';

/** How far the disc comes down from the list's upper edge. */
const MAX_OFFSET = 20;

/**
 * What a scroll view puts around itself to be refreshed by a pull; the toolkit's own one never
 * hears any. As on Android, a disc comes down over the list, which stays where it is.
 */
export function RefreshControl({
  refreshing,
  onRefresh,
  enabled = true,
  colors,
  progressBackgroundColor,
  children,
}: RefreshControlProps) {
  const frame = useRef<HTMLDivElement>(null);
  const disc = useRef<HTMLDivElement>(null);
  const [pulled, setPulled] = useState(0);
  const progress = refreshing ? 1 : Math.min(1, pulled / PULL_DISTANCE);

  const refresh = useEffectEvent(() => {
    if (!refreshing) onRefresh?.();
  });
  useEffect(() => {
    if (!frame.current || !enabled) return;
    return followPull(frame.current, { onPull: setPulled, onRefresh: () => refresh() });
  }, [enabled]);

  useLayoutEffect(() => {
    const list = frame.current?.firstElementChild;
    if (!disc.current || !(list instanceof HTMLElement)) return;
    disc.current.style.top = `${list.offsetTop + MAX_OFFSET * progress}px`;
    disc.current.style.left = `${list.offsetLeft + list.offsetWidth / 2}px`;
  }, [progress]);

  return (
    // Without a box of its own: the list has the style that both are given.
    <div ref={frame} style={{ display: 'contents' }}>
      {children}
      {progress > 0 && (
        <div
          ref={disc}
          className={refreshing ? 'phone-refresh phone-refresh-busy' : 'phone-refresh'}
          role="progressbar"
          aria-label="Refreshing"
          style={{
            opacity: progress,
            rotate: `${progress}turn`,
            color: colors?.[0]?.toString(),
            background: progressBackgroundColor?.toString(),
          }}
        />
      )}
    </div>
  );
}
