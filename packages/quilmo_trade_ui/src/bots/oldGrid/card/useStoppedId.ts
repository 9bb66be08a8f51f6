import { useEffect, useState } from 'react';
import { botStopped } from '../../stop/cancelSingleOrder';

/** The id of the last bot that was stopped since the card was mounted. */
export const useStoppedId = (): string | undefined => {
  const [stoppedId, setStoppedId] = useState<string>();
  useEffect(() => {
    const subscription = botStopped.events.subscribe(setStoppedId);
    return () => subscription.unsubscribe();
  }, []);
  return stoppedId;
};
