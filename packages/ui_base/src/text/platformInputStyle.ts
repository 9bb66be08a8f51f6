import type { ColorValue, TextStyle } from 'react-native';

/** Phones colour the caret themselves. Browsers use `platformInputStyle.web.ts`. */
export const platformInputStyle = (_caretColour?: ColorValue | null): TextStyle | undefined =>
  undefined;
