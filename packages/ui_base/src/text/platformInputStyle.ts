import type { ColorValue, TextStyle } from 'react-native';

/**
 * The style that text fields need in browsers only (see `platformInputStyle.web.ts`). On phones,
 * the field's `selectionColor` also colours the caret.
 */
export const platformInputStyle = (_caretColour?: ColorValue | null): TextStyle | undefined =>
  undefined;
