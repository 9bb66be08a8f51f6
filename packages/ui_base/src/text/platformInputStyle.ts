import type { ColorValue, TextStyle } from 'react-native';

/** Phones colour the caret by themselves; browsers have a twin of this file. */
export const platformInputStyle = (_caretColour?: ColorValue | null): TextStyle | undefined =>
  undefined;
