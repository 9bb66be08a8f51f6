import { useState } from 'react';

/**
 * Carries a record from render to render and lets each render's inputs change it. `step` gives back
 * the very same record when nothing has changed.
 */
export function useDerivedState<Held>(initial: Held, step: (held: Held) => Held): Held {
  const [held, setHeld] = useState(initial);
  const next = step(held);
  if (next !== held) setHeld(next);
  return next;
}

/** Tells whether one of the named inputs differs from last time; all do at first. */
export const changesSince =
  <Inputs extends object>(before: Inputs | undefined, now: Inputs) =>
  (...names: (keyof Inputs)[]): boolean =>
    !before || names.some((name) => !Object.is(before[name], now[name]));
