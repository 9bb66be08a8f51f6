import { TextInput, type ThemeData } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import type { Observable } from 'rxjs';
import { AlertBaseContainer } from './AlertBaseContainer';
import { createDialogStream } from './dialogStream';

export interface SingleInputAlertOptions {
  title: string;
  theme: ThemeData;
  cancelName: string;
  okName: string;
  maxLength?: number;
  defaultContent?: string;
}

interface SingleInputAlertContentProps extends SingleInputAlertOptions {
  onCancel: () => void;
  onOK: (text: string) => void;
}

const SingleInputAlertContent = ({
  title,
  theme,
  cancelName,
  okName,
  maxLength,
  defaultContent = '',
  onCancel,
  onOK,
}: SingleInputAlertContentProps) => {
  const [text, setText] = useState(defaultContent);
  return (
    <AlertBaseContainer
      theme={theme}
      title={title}
      content={
        <TextInput
          accessibilityLabel={title}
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

const inputAlerts = createDialogStream<string | undefined>();

/** Asks for a text. Emits it, or undefined when the user would rather not give one. */
export const SingleInputAlert = (
  options: SingleInputAlertOptions,
): Observable<string | undefined> =>
  inputAlerts.show(({ answer }) => (
    <SingleInputAlertContent {...options} onCancel={() => answer(undefined)} onOK={answer} />
  ));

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
