import { useState } from 'react';

/** A ref and its setter. Changing the value doesn't re-render the component. */
export const useVariable = <Value>(initial: Value) => {
  const [variable] = useState(() => {
    const holder = { current: initial };
    const set = (value: Value) => {
      holder.current = value;
    };
    return [holder, set] as const;
  });
  return variable;
};
