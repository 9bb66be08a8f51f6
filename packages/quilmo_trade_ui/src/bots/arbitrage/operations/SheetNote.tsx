/*
 * Renders a small text below or between the fields of a sheet, in the soft text colour unless
 * `isWarning` asks for the warning colour.
 */
import { useColours } from '@kestrelvane/ui_base';
import { StyleSheet } from 'react-native';
import { PText } from '../../../kit/text/PText';

interface SheetNoteProps {
  text: string;
  isWarning?: boolean;
}

export const SheetNote = ({ text, isWarning }: SheetNoteProps) => {
  const { textSoft, warning } = useColours();
  return <PText style={[styles.note, { color: isWarning ? warning : textSoft }]}>{text}</PText>;
};

const styles = StyleSheet.create({ note: { fontSize: 13, lineHeight: 19 } });
