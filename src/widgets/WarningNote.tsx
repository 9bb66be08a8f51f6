import { shieldTaps } from '@kestrelvane/quilmo_trade_ui';
import { Text, useColours } from '@kestrelvane/ui_base';
import { useEffect } from 'react';
import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';

export interface WarningNoteProps {
  /** Without a text, the note takes no space. */
  text: string | undefined;
  /** Whether the note lies below all buttons of its form, and so moves none. */
  isBelowForm?: boolean;
  style?: StyleProp<TextStyle>;
}

/** A line in a form or list that says that its figures are old. */
export const WarningNote = ({ text, isBelowForm = false, style }: WarningNoteProps) => {
  const { warning } = useColours();
  const isVisible = text !== undefined;
  const movesForm = isVisible && !isBelowForm;
  // Ignores taps for a moment when the note appears or vanishes: the form moves by a line, so a tap
  // could hit a wrong button.
  useEffect(() => {
    if (!movesForm) return;
    shieldTaps();
    return shieldTaps;
  }, [movesForm]);
  return isVisible ? <Text style={[styles.note, { color: warning }, style]}>{text}</Text> : null;
};

const styles = StyleSheet.create({
  note: { paddingHorizontal: 15, paddingBottom: 5, fontSize: 12, lineHeight: 18 },
});
