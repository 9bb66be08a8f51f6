import { useState } from 'react';

/** A value kept between renders whose changes draw nothing anew, with its setter. */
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
