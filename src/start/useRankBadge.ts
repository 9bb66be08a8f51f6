import { useEffect, useState } from 'react';
import { LocalStorage } from '../device/LocalStorage';

const STORAGE_KEY = 'tab_rank_hide_badge';

/** A dot invites to the ranks until the user has opened them once. */
export const useRankBadge = (rankFocused: boolean): boolean => {
  const [visible, setVisible] = useState(false);

  useEffect(() => {
    const reading = LocalStorage.get(STORAGE_KEY).subscribe((stored) => {
      if (rankFocused && !stored) LocalStorage.set(STORAGE_KEY, 'true');
      setVisible(!rankFocused && !stored);
    });
    return () => reading.unsubscribe();
  }, [rankFocused]);

  return visible;
};
