import { useRef } from 'react';

const SAME_PRESS = 1000;

/** Runs the action for a press; further ones within a second are the same impatient one. */
export const useFirstPress = (action: () => void): (() => void) => {
  const isSamePress = useRef(false);
  return () => {
    if (isSamePress.current) return;
    isSamePress.current = true;
    setTimeout(() => {
      isSamePress.current = false;
    }, SAME_PRESS);
    action();
  };
};
