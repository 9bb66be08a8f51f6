import { useRef, useState } from 'react';

/**
 * One run at a time: two quick presses come before the first one is drawn. A sheet that closes with
 * the run doesn't end it, for there is a moment left in which it could be pressed again.
 */
export const useSending = () => {
  const [isSending, setSending] = useState(false);
  const isBusy = useRef(false);
  return {
    isSending,
    /** False while a run is under way. */
    begin: (): boolean => {
      if (isBusy.current) return false;
      isBusy.current = true;
      setSending(true);
      return true;
    },
    end: () => {
      isBusy.current = false;
      setSending(false);
    },
  };
};
