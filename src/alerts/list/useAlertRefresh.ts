import { useCallback, useRef, useState } from 'react';

/** After a deletion, all rows keep their places for this long: users often delete several alerts. */
const KEEP_ROWS_MS = 3000;

/** Returns a stamp for `useAlertItems`, and functions that change it, which fetches the list again. */
export function useAlertRefresh() {
  const [refreshStamp, setRefreshStamp] = useState(0);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);

  const refresh = useCallback(() => {
    clearTimeout(timer.current);
    timer.current = undefined;
    setRefreshStamp(Date.now());
  }, []);

  /** Keeps all rows in their places until the user has stopped deleting, and refreshes then. */
  const keepRows = useCallback(() => {
    clearTimeout(timer.current);
    timer.current = setTimeout(refresh, KEEP_ROWS_MS);
  }, [refresh]);

  /** For changes that the user hasn't made: those wait for the refresh after a deletion. */
  const refreshByItself = useCallback(() => {
    if (timer.current === undefined) refresh();
  }, [refresh]);

  return { refreshStamp, refresh, keepRows, refreshByItself };
}
