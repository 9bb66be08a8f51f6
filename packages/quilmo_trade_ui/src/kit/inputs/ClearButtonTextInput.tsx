import {
  TextInput,
  type TextInputHandle,
  type TextInputProps,
  useStr,
  useTheme,
} from '@kestrelvane/ui_base';
import { type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { Image, StyleSheet } from 'react-native';
import clearPicture from '../../resource/images/clear_button.png';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { FieldArea } from './FieldArea';

export interface ClearButtonTextInputHandle {
  /** Empties the field and reports it. */
  clear(): void;
  blur(): void;
  /** Shows a text that the user didn't type, and reports nothing. */
  setText(text: string): void;
}

export interface ClearButtonTextInputProps extends Omit<TextInputProps, 'ref'> {
  ref?: Ref<ClearButtonTextInputHandle>;
  /** The clear button goes with the focus, and comes back with it. */
  clearWhileEditing?: boolean;
}

export const ClearButtonTextInput = ({
  ref,
  autoFocus = true,
  clearWhileEditing = false,
  onChange,
  onChangeText,
  onFocus,
  onBlur,
  style,
  ...props
}: ClearButtonTextInputProps) => {
  const theme = useTheme();
  const str = useStr();
  const field = useRef<TextInputHandle>(null);
  const [shown, setShown] = useState('');
  const [typed, setTyped] = useState('');
  const [isEditing, setEditing] = useState(false);

  const clear = () => {
    setShown('');
    setTyped('');
    onChangeText?.('');
  };

  useImperativeHandle(ref, () => ({
    clear,
    blur: () => field.current?.blur(),
    setText: setShown,
  }));

  useEffect(() => {
    if (autoFocus) {
      field.current?.focus();
    } else {
      setShown('');
      setTyped('');
    }
  }, [autoFocus]);

  return (
    <FieldArea field={field} style={styles.row}>
      <TextInput
        value={shown}
        autoCorrect={false}
        {...props}
        ref={field}
        onChange={(event) => {
          onChange?.(event);
          const text = event.nativeEvent.text ?? '';
          setShown(text);
          setTyped(text);
        }}
        onChangeText={onChangeText}
        onFocus={(event) => {
          onFocus?.(event);
          setEditing(true);
        }}
        onBlur={(event) => {
          onBlur?.(event);
          setEditing(false);
        }}
        style={[styles.field, style]}
      />
      {typed !== '' && (isEditing || !clearWhileEditing) && (
        <TouchableOpacity
          // This one leaves the focus in the field, and with it the button stays until a press ends.
          useGesture
          onPress={clear}
          aria-label={str('grid_detail_delete')}
          hitSlop={12}
          style={styles.button}
        >
          <Image
            source={clearPicture}
            style={[styles.icon, { tintColor: theme.c_DBDEE6_393C43 }]}
          />
        </TouchableOpacity>
      )}
    </FieldArea>
  );
};

const styles = StyleSheet.create({
  row: { flex: 1, flexDirection: 'row', alignItems: 'center' },
  field: { flex: 1, minWidth: 0, padding: 0 },
  button: { width: 20, height: '100%', justifyContent: 'center', borderRadius: 11 },
  icon: { width: 20, height: 20 },
});
