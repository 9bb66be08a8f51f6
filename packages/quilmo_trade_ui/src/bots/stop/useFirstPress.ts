import { useEffect, useEffectEvent, useState } from 'react';
import { Subject, throttleTime } from 'rxjs';

const SAME_PRESS = 1000;

/** Runs the latest action for a press; further ones within a second are the same impatient one. */
export const useFirstPress = (action: () => void): (() => void) => {
  const [presses] = useState(() => new Subject<void>());
  const act = useEffectEvent(action);
  useEffect(() => {
    const acting = presses.pipe(throttleTime(SAME_PRESS)).subscribe(() => act());
    return () => acting.unsubscribe();
  }, [presses]);
  return () => presses.next();
};
