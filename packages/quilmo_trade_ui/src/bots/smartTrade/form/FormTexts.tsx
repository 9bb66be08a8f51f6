import { coloursOf, type ThemeData } from '@kestrelvane/ui_base';
import { StyleSheet } from 'react-native';
import { Constants } from '../../../kit/text/Constants';
import { PText } from '../../../kit/text/PText';

interface FormTextProps {
  theme: ThemeData;
  text: string;
}

/** The heading of a group of fields. */
export const FormTitle = ({ theme, text }: FormTextProps) => (
  <PText role="heading" style={[styles.title, { color: coloursOf(theme).text }]}>
    {text}
  </PText>
);

/** A note that explains the effect of a field. */
export const FormNote = ({ theme, text }: FormTextProps) => (
  <PText style={[styles.note, { color: coloursOf(theme).textSoft }]}>{text}</PText>
);

const styles = StyleSheet.create({
  title: { flexShrink: 1, fontSize: 14, fontWeight: Constants.bold },
  note: { fontSize: 12, lineHeight: 18 },
});
