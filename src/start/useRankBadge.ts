import { useEffect } from 'react';
import { useBooleanValue } from '../widgets/storageHooks';

/** Returns whether the Rank tab has a red dot: only until the user has opened that tab once. */
export function useRankBadge(rankFocused: boolean): boolean {
  // True at first, so that no dot appears before the stored flag has been read.
  const [isHidden, setHidden] = useBooleanValue('tab_rank_hide_badge', true);
  useEffect(() => {
    if (rankFocused) setHidden(true);
  }, [rankFocused, setHidden]);
  return !isHidden;
}
