import type { ColorValue, TextStyle } from 'react-native';

interface BrowserInputStyle extends TextStyle {
  caretColor?: ColorValue;
}

/**
 * Colours the caret, since browsers ignore `selectionColor`, and hides the frame of focused fields.
 */
export const platformInputStyle = (caretColour?: ColorValue | null): TextStyle => {
  const style: BrowserInputStyle = { outlineStyle: 'solid', outlineWidth: 0 };
  if (caretColour) {
    style.caretColor = caretColour;
  }
  return style;
};
