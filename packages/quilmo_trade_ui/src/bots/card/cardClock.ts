import { createContext, useContext, useEffect, useEffectEvent, useState } from 'react';
import { interval, map, share } from 'rxjs';

/** One clock for all cards: hundreds of timers of their own would never let the app rest. */
const everySecond = interval(1000).pipe(
  map(() => Date.now()),
  share(),
);

/** Whether the card around can be seen. A hidden card's clocks stand still. */
export const CardVisibleContext = createContext(true);

/** Runs the latest action once a second, whether the card can be seen or not. */
export const useEverySecond = (action: (now: number) => void): void => {
  const onTick = useEffectEvent(action);
  useEffect(() => {
    const ticking = everySecond.subscribe((now) => onTick(now));
    return () => ticking.unsubscribe();
  }, []);
};

/** The present time, once a second while the card can be seen; nothing before the first tick. */
export const useNow = (): number | undefined => {
  const isVisible = useContext(CardVisibleContext);
  const [now, setNow] = useState<number>();
  useEffect(() => {
    if (!isVisible) return undefined;
    // A clock that has stood still goes on at once.
    setNow((last) => last && Date.now());
    const ticking = everySecond.subscribe(setNow);
    return () => ticking.unsubscribe();
  }, [isVisible]);
  return now;
};
