import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import type { RefreshControlProps } from 'react-native';
import { followPull, PULL_DISTANCE } from './pullGesture';

/** How far the disc moves below the list's upper edge, in pixels. */
const MAX_OFFSET = 20;

/**
 * Refreshes a scroll view when the user pulls it down, which the version of react-native-web never
 * does. As on Android, a disc moves down over the list, and the list stays in place.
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
    // `contents` gives this element no box, so that only the list inside takes part in the layout.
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
