import { useState } from 'react';

/** A field's own copy of its text, replaced whenever the owner's value changes. */
export const useOwnText = (value = '') => {
  const [text, setText] = useState(value);
  const [followed, setFollowed] = useState(value);
  if (value !== followed) {
    setFollowed(value);
    setText(value);
  }
  return [text, setText] as const;
};
