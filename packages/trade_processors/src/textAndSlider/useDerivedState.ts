import { useState } from 'react';
import type { EditSource } from '../shared/InvestState';

/**
 * State that `update` derives from the last state and from the inputs of the present render. It is
 * adjusted during the render, so that no outdated value is shown. `update` has to return the same
 * object when nothing has changed.
 */
export function useDerivedState<State>(initial: State, update: (state: State) => State): State {
  const [state, setState] = useState(initial);
  const next = update(state);
  if (next !== state) setState(next);
  return next;
}

/**
 * Returns a function that says whether one of the named inputs has changed since the last render. In
 * the first render, all count as changed.
 */
export const changesSince =
  <Inputs extends object>(before: Inputs | undefined, now: Inputs) =>
  (...names: (keyof Inputs)[]): boolean =>
    !before || names.some((name) => !Object.is(before[name], now[name]));

interface EditedInputs {
  source: EditSource;
  text: string;
  slider: number;
}

/**
 * Whether the user has changed the leading control since the last render, or has turned to the other
 * one. `source` names the leading control, which is also the name of its input.
 */
export const isEditedSince = <Inputs extends EditedInputs>(
  before: Inputs | undefined,
  now: Inputs,
): boolean => changesSince(before, now)('source', now.source);
