/*
 * Asks for a text of several lines, with a cancel and an OK button. The text lives in the state of
 * this component and leaves it only through `onOK`, so cancelling drops whatever was typed.
 * Leaving the dialog in another way shares the callback of the cancel button.
 */
import { TextInput, type ThemeData, useTheme } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { AlertBaseContainer } from './AlertBaseContainer';

export interface TextQuestionTexts {
  title: string;
  theme?: ThemeData;
  cancelName: string;
  okName: string;
  maxLength?: number;
  defaultContent?: string;
}

interface TextQuestionProps extends TextQuestionTexts {
  onCancel: () => void;
  /**
   * Gets the text as typed, untrimmed and possibly empty, so an empty text differs from
   * cancelling.
   */
  onOK: (text: string) => void;
}

export const TextQuestion = ({
  title,
  theme: ownTheme,
  cancelName,
  okName,
  maxLength,
  defaultContent = '',
  onCancel,
  onOK,
}: TextQuestionProps) => {
  // Hooks must run on every render, so the theme of the screen is read even when `ownTheme`
  // replaces it.
  const screenTheme = useTheme();
  const theme = ownTheme ?? screenTheme;
  // `defaultContent` only fills the field at first; a later change of it doesn't overwrite what
  // the user types.
  const [text, setText] = useState(defaultContent);
  return (
    <AlertBaseContainer
      theme={theme}
      title={title}
      content={
        <TextInput
          aria-label={title}
          value={text}
          onChangeText={setText}
          maxLength={maxLength}
          multiline
          autoFocus
          selectionColor={theme.quilmo}
          style={[
            styles.field,
            { color: theme.colorTextAccent, borderColor: theme.inputBorderColor },
          ]}
        />
      }
      actions={[
        { name: cancelName, callBack: onCancel, color: theme.colorTextAccent },
        { name: okName, callBack: () => onOK(text), color: theme.colorAccent },
      ]}
      onCancel={onCancel}
    />
  );
};

const styles = StyleSheet.create({
  field: {
    height: 200,
    padding: 10,
    borderWidth: 1,
    borderRadius: 5,
    fontSize: 14,
    textAlignVertical: 'top',
  },
});
