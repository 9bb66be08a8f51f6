import { useEffect, useEffectEvent } from 'react';

/**
 * Calls the latest callback every `delay` milliseconds while the component is mounted. The first
 * call comes after one delay.
 */
export const useInterval = (callback: () => void, delay: number): void => {
  const tick = useEffectEvent(callback);
  useEffect(() => {
    const timer = setInterval(() => tick(), delay);
    return () => clearInterval(timer);
  }, [delay]);
};
