import { useState } from 'react';

export interface FormState<Inputs, Origin> {
  inputs: Inputs;
  /** What the inputs were entered for, such as a pair and an API key. */
  origin: Origin;
}

const isSame = <Origin extends object>(one: Origin, other: Origin) =>
  (Object.keys(other) as (keyof Origin)[]).every((key) => one[key] === other[key]);

/**
 * Holds what the user enters in a form. The inputs belong to an `origin`, such as a pair and an API
 * key. For another origin, `createInputs` returns new inputs, which may include some of the last
 * ones. Changes that arrive late, for the last origin, are ignored.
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
