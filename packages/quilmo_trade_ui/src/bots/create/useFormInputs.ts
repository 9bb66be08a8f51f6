import { useState } from 'react';

export interface FormState<Inputs, Origin> {
  inputs: Inputs;
  /** What the inputs belong to: a pair, a key, a bot to copy. */
  origin: Origin;
}

const isSame = <Origin extends object>(one: Origin, other: Origin) =>
  (Object.keys(other) as (keyof Origin)[]).every((key) => one[key] === other[key]);

/**
 * The inputs of a form, stored together with their origin. When the origin changes, `createInputs`
 * gives the new inputs, and may keep some of the last ones. A late change for a former origin is
 * ignored.
 */
export const useFormInputs = <Inputs extends object, Origin extends object>(
  origin: Origin,
  createInputs: (origin: Origin, last?: FormState<Inputs, Origin>) => Inputs,
) => {
  const [state, setState] = useState(() => ({ inputs: createInputs(origin), origin }));
  const isCurrent = isSame(state.origin, origin);
  const current = isCurrent ? state : { inputs: createInputs(origin, state), origin };
  if (!isCurrent) setState(current);

  const change = (changes: Partial<Inputs>) =>
    setState((latest) =>
      latest.origin === current.origin
        ? { ...latest, inputs: { ...latest.inputs, ...changes } }
        : latest,
    );
  return [current.inputs, change] as const;
};
