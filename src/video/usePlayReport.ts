import { useCallback, useEffect, useRef } from 'react';
import { nowInSeconds } from '../device/nowInSeconds';
import { Report } from '../device/Report';

/**
 * Reports how a remote video is played: its start, its errors, and its end when the page closes.
 * The app's own clips have no address and are not reported.
 */
export const usePlayReport = (url: string | undefined): ((error: unknown) => void) => {
  const succeeded = useRef(true);

  useEffect(() => {
    if (!url) return;
    const start = nowInSeconds();
    Report.video_play_start(url);
    return () => Report.video_play_end(url, nowInSeconds() - start, succeeded.current);
  }, [url]);

  return useCallback(
    (error: unknown) => {
      if (!url) return;
      succeeded.current = false;
      Report.video_play_error(url, JSON.stringify(error));
    },
    [url],
  );
};
