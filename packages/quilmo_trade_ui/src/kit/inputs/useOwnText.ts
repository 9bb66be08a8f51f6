import { useState } from 'react';

/**
 * The text that a field shows while the user types. It is replaced whenever the parent's `value`
 * changes.
 */
export const useOwnText = (value = '') => {
  const [text, setText] = useState(value);
  const [lastValue, setLastValue] = useState(value);
  if (value !== lastValue) {
    setLastValue(value);
    setText(value);
  }
  return [text, setText] as const;
};
