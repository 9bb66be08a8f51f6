import { useEffect, useEffectEvent } from 'react';

/** Runs the latest callback again and again while its owner is shown, first after one delay. */
export const useInterval = (callback: () => void, delay: number): void => {
  const tick = useEffectEvent(callback);
  useEffect(() => {
    const timer = setInterval(() => tick(), delay);
    return () => clearInterval(timer);
  }, [delay]);
};
