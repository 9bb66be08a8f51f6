import type { ColorValue, TextStyle } from 'react-native';

interface BrowserInputStyle extends TextStyle {
  caretColor?: ColorValue;
}

/** The browser's text field knows no `selectionColor`, and frames itself when focused. */
export const platformInputStyle = (caretColour?: ColorValue | null): TextStyle => {
  const style: BrowserInputStyle = { outlineStyle: 'solid', outlineWidth: 0 };
  if (caretColour) {
    style.caretColor = caretColour;
  }
  return style;
};
