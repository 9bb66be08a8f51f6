import { useEffect, useState } from 'react';

/** Who waits for longer wants to know why. */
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
