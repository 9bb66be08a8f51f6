import { useEffect, useState } from 'react';
import { LocalStorage } from '../device/LocalStorage';

const STORAGE_KEY = 'tab_rank_hide_badge';

/** Returns whether the Rank tab has a red dot: only until the user has opened that tab once. */
export const useRankBadge = (rankFocused: boolean): boolean => {
  const [visible, setVisible] = useState(false);

  useEffect(() => {
    const subscription = LocalStorage.get(STORAGE_KEY).subscribe((stored) => {
      if (rankFocused && !stored) LocalStorage.set(STORAGE_KEY, 'true');
      setVisible(!rankFocused && !stored);
    });
    return () => subscription.unsubscribe();
  }, [rankFocused]);

  return visible;
};
