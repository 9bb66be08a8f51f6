/*
 * Shows a title, a text and a list of choices above a pair of cancel and confirm buttons. A press
 * on a row only changes the local `key`; the caller learns of it when the user confirms, and a
 * cancel discards it.
 */
import { useColours } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { CancelEnterCell } from '../buttons/CancelEnterCell';
import { Constants } from '../text/Constants';
import { PText } from '../text/PText';
import Radio, { type SheetSelectorItem } from './Radio';
import { SheetScrollView } from './SheetScrollView';

interface SheetSelectorContainerProps {
  title: string;
  content: string;
  items: readonly SheetSelectorItem[];
  defaultKey: string;
  /**
   * Receives the key selected at the time of the press, which is `defaultKey` if the user chose no
   * other row.
   */
  onSubmit: (key: string) => void;
  onCancel: () => void;
}

export const SheetSelectorContainer = ({
  title,
  content,
  items,
  defaultKey,
  onSubmit,
  onCancel,
}: SheetSelectorContainerProps) => {
  const colours = useColours();
  // `defaultKey` counts only at the first render. A later change of the prop does not move the
  // selection.
  const [key, setKey] = useState(defaultKey);
  const textColour = { color: colours.text };
  return (
    <SheetScrollView contentContainerStyle={styles.content}>
      <PText role="heading" style={[styles.title, textColour]}>
        {title}
      </PText>
      <PText style={[styles.text, textColour]}>{content}</PText>
      <Radio items={items} defaultKey={key} onChange={setKey} />
      <CancelEnterCell onOK={() => onSubmit(key)} onCancel={onCancel} style={styles.buttons} />
    </SheetScrollView>
  );
};

const styles = StyleSheet.create({
  content: { paddingTop: 19, paddingHorizontal: 30, paddingBottom: Constants.bottomOffset },
  title: { fontSize: 20, fontWeight: Constants.bold, textAlign: 'center' },
  text: { marginTop: 16, marginBottom: 20, fontSize: 14, lineHeight: 20 },
  buttons: { marginTop: 34 },
});
