import { TextInput, type TextInputHandle, type TextInputProps, useStr } from '@kestrelvane/ui_base';
import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { Image, StyleSheet, TouchableOpacity, View } from 'react-native';
import clearIcon from '../images/ic_clear.png';

export interface ClearButtonTextInputHandle {
  clear(): void;
  blur(): void;
  /** Shows a text that the user has not typed, and reports nothing. */
  setText(text: string): void;
}

interface ClearButtonTextInputProps extends Omit<TextInputProps, 'ref'> {
  ref?: Ref<ClearButtonTextInputHandle>;
}

/** While the user types, a button at its end empties the field. */
export const ClearButtonTextInput = ({
  ref,
  onChange,
  onFocus,
  onBlur,
  style,
  ...props
}: ClearButtonTextInputProps) => {
  const str = useStr();
  const field = useRef<TextInputHandle>(null);
  const [text, setText] = useState(props.defaultValue ?? '');
  const [showClear, setShowClear] = useState(false);
  const { value = text, defaultValue: _, ...others } = props;

  const clear = () => {
    setText('');
    setShowClear(false);
    props.onChangeText?.('');
  };
  useImperativeHandle(ref, () => ({ clear, blur: () => field.current?.blur(), setText }));

  return (
    <View style={styles.row}>
      <TextInput
        autoFocus
        autoCorrect={false}
        autoCapitalize="none"
        {...others}
        ref={field}
        value={value}
        onChange={(event) => {
          onChange?.(event);
          const typed = event.nativeEvent.text ?? '';
          setText(typed);
          setShowClear(typed !== '');
        }}
        onFocus={(event) => {
          onFocus?.(event);
          setShowClear(value !== '');
        }}
        onBlur={(event) => {
          onBlur?.(event);
          setShowClear(false);
        }}
        style={[styles.field, style]}
      />
      {showClear && (
        <TouchableOpacity
          style={styles.button}
          accessibilityRole="button"
          accessibilityLabel={str('grid_detail_delete')}
          hitSlop={12}
          // A browser takes the focus, and with it this button, before the press has ended.
          delayPressIn={0}
          onPressIn={clear}
        >
          <Image source={clearIcon} style={styles.icon} />
        </TouchableOpacity>
      )}
    </View>
  );
};

const styles = StyleSheet.create({
  row: { flex: 1, flexDirection: 'row', alignItems: 'center' },
  field: { flex: 1, minWidth: 0, padding: 0 },
  button: { height: '100%', justifyContent: 'center' },
  icon: { width: 20, height: 20 },
});
