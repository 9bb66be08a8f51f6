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
import { useFocusWithin } from './useFocusWithin';

export interface ClearButtonTextInputHandle {
  /** Empties the field and calls `onChangeText`. */
  clear(): void;
  blur(): void;
  /** Replaces the text without calling `onChangeText`. No clear button appears for this text. */
  setText(text: string): void;
}

/** The component holds its text itself: with a `value`, `clear` and `setText` couldn't change it. */
export interface ClearButtonTextInputProps extends Omit<TextInputProps, 'ref' | 'value'> {
  ref?: Ref<ClearButtonTextInputHandle>;
  /** Shows the clear button only while the field is focused. */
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
  const [text, setText] = useState('');
  const [hasInput, setHasInput] = useState(false);
  const editing = useFocusWithin();

  const clear = () => {
    setText('');
    setHasInput(false);
    onChangeText?.('');
    // The button disappears, and may have taken the focus from the field.
    if (editing.isFocused) field.current?.focus();
  };

  useImperativeHandle(ref, () => ({
    clear,
    blur: () => field.current?.blur(),
    setText,
  }));

  useEffect(() => {
    if (autoFocus) {
      field.current?.focus();
    } else {
      setText('');
      setHasInput(false);
    }
  }, [autoFocus]);

  return (
    <FieldArea field={field} style={styles.row}>
      <TextInput
        value={text}
        autoCorrect={false}
        {...props}
        ref={field}
        onChange={(event) => {
          onChange?.(event);
          const input = event.nativeEvent.text ?? '';
          setText(input);
          setHasInput(input !== '');
        }}
        onChangeText={onChangeText}
        onFocus={(event) => {
          onFocus?.(event);
          editing.onFocus();
        }}
        onBlur={(event) => {
          onBlur?.(event);
          editing.onBlur();
        }}
        style={[styles.field, style]}
      />
      {hasInput && (editing.isFocused || !clearWhileEditing) && (
        <TouchableOpacity
          // Leaves the focus in the text field when the clear button is pressed. If the field lost
          // it, `clearWhileEditing` would remove the button before the press has ended.
          useGesture
          onPress={clear}
          onFocus={editing.onFocus}
          onBlur={editing.onBlur}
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
