import { useCallback, useEffect, useRef, useState } from 'react';

/** Impatient taps follow each other faster, and nobody has read a new page sooner. */
const DELAY_MS = 400;

/**
 * Several quick taps on the button that opens a drawer must not press what rises under the finger:
 * until the last of them is over, the drawer lets touches through.
 */
export function useTouchDelay() {
  const [isTouchable, setTouchable] = useState(true);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);

  const delayTouches = useCallback(() => {
    clearTimeout(timer.current);
    setTouchable(false);
    timer.current = setTimeout(() => setTouchable(true), DELAY_MS);
  }, []);
  useEffect(() => () => clearTimeout(timer.current), []);

  return { isTouchable, delayTouches };
}
