import { createContext, useContext, useEffect, useEffectEvent, useState } from 'react';
import { interval, map, share } from 'rxjs';

/**
 * Emits the time every second. All cards share this timer, because hundreds of separate timers
 * would keep the app busy.
 */
const everySecond = interval(1000).pipe(
  map(() => Date.now()),
  share(),
);

/** Whether the user can see the card around a component. The clocks of hidden cards stop. */
export const CardVisibleContext = createContext(true);

/** Runs `action` every second, even while the card is hidden. */
export const useEverySecond = (action: (now: number) => void): void => {
  const onTick = useEffectEvent(action);
  useEffect(() => {
    const subscription = everySecond.subscribe((now) => onTick(now));
    return () => subscription.unsubscribe();
  }, []);
};

/** The current time, updated every second while the card is visible. */
export const useNow = (): number => {
  const isVisible = useContext(CardVisibleContext);
  const [now, setNow] = useState(() => Date.now());
  useEffect(() => {
    if (!isVisible) return undefined;
    // The time has stopped while the card was hidden: update it at once.
    setNow((last) => (Date.now() - last < 1000 ? last : Date.now()));
    const subscription = everySecond.subscribe(setNow);
    return () => subscription.unsubscribe();
  }, [isVisible]);
  return now;
};
