/*
 * Draws the headings and small notes of the smart trade forms. Both components call `useColours`
 * while they render, so use them as elements; the colour follows the theme and stays out of the
 * shared styles.
 */
import { useColours } from '@kestrelvane/ui_base';
import { StyleSheet } from 'react-native';
import { Constants } from '../../../kit/text/Constants';
import { PText } from '../../../kit/text/PText';

interface FormTextProps {
  text: string;
}

export const FormTitle = ({ text }: FormTextProps) => (
  <PText role="heading" style={[styles.title, { color: useColours().text }]}>
    {text}
  </PText>
);

export const FormNote = ({ text }: FormTextProps) => (
  <PText style={[styles.note, { color: useColours().textSoft }]}>{text}</PText>
);

const styles = StyleSheet.create({
  title: { flexShrink: 1, fontSize: 14, fontWeight: Constants.bold },
  note: { fontSize: 12, lineHeight: 18 },
});
