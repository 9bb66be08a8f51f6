import { useEffect, useState } from 'react';

/** After this long, a wait is explained to the user. */
const PATIENCE_MS = 6000;

/** Whether something has been awaited for so long that the user should be told. */
export function useIsLate(isWaiting: boolean): boolean {
  const [isLate, setLate] = useState(false);
  useEffect(() => {
    if (!isWaiting) return;
    const timer = setTimeout(() => setLate(true), PATIENCE_MS);
    return () => {
      clearTimeout(timer);
      setLate(false);
    };
  }, [isWaiting]);
  return isLate;
}
