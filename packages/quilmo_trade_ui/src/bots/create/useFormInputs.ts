import { useState } from 'react';

export interface FormState<Inputs, Origin> {
  inputs: Inputs;
  origin: Origin;
}

const isSame = <Origin extends object>(one: Origin, other: Origin) =>
  (Object.keys(other) as (keyof Origin)[]).every((key) => one[key] === other[key]);

/**
 * What the user has typed into a form, together with what it was typed for (`origin`): a pair, a
 * key, a bot to copy. When that changes, `follow` says what of it stays. Whatever comes late finds
 * its own origin gone, and changes nothing.
 */
export const useFormInputs = <Inputs extends object, Origin extends object>(
  origin: Origin,
  follow: (origin: Origin, last?: FormState<Inputs, Origin>) => Inputs,
) => {
  const [held, setHeld] = useState(() => ({ inputs: follow(origin), origin }));
  const isOurs = isSame(held.origin, origin);
  const current = isOurs ? held : { inputs: follow(origin, held), origin };
  if (!isOurs) setHeld(current);

  const change = (changes: Partial<Inputs>) =>
    setHeld((now) =>
      now.origin === current.origin ? { ...now, inputs: { ...now.inputs, ...changes } } : now,
    );
  return [current.inputs, change] as const;
};
