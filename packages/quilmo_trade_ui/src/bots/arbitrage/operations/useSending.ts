import { useRef, useState } from 'react';

/** One run at a time: two quick presses come before the first one is drawn. */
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
