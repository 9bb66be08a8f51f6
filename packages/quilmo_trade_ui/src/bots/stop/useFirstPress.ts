import { useRef } from 'react';

const IGNORE_REPEATS_MS = 1000;

/** Runs the action on a press, and ignores further presses within a second. */
export const useFirstPress = (action: () => void): (() => void) => {
  const isIgnoring = useRef(false);
  return () => {
    if (isIgnoring.current) return;
    isIgnoring.current = true;
    setTimeout(() => {
      isIgnoring.current = false;
    }, IGNORE_REPEATS_MS);
    action();
  };
};
