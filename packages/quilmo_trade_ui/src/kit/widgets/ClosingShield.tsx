import { useSyncExternalStore } from 'react';
import { TapShield } from './TapShield';

let closings = 0;
const listeners = new Set<() => void>();

/**
 * Called by everything that a press takes off the screen: the second tap of an impatient finger
 * must not reach what lay below it.
 */
export const shieldTaps = (): void => {
  closings += 1;
  for (const listener of listeners) {
    listener();
  }
};

const subscribe = (listener: () => void) => {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
};

const getClosings = () => closings;

/** Mounted once, above everything that can be touched. */
export const ClosingShield = () => {
  const closing = useSyncExternalStore(subscribe, getClosings);
  return closing > 0 && <TapShield key={closing} />;
};
