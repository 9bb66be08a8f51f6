import { useCallback, useEffect, useRef, useState } from 'react';

/** Impatient taps follow each other faster, and nobody has read a new page sooner. */
const DURATION_MS = 400;

/**
 * Several quick taps on the button that opens a drawer must press neither what rises under the
 * finger nor what it hides: until the last of them is over, a shield in front of it takes them.
 */
export function useTapShield() {
  const [isShielded, setShielded] = useState(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);

  const raiseShield = useCallback(() => {
    clearTimeout(timer.current);
    setShielded(true);
    timer.current = setTimeout(() => setShielded(false), DURATION_MS);
  }, []);
  useEffect(() => () => clearTimeout(timer.current), []);

  return { isShielded, raiseShield };
}
