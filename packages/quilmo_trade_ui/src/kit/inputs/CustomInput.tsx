/*
 * Draws a bordered text field with a floating label, optional chips and an optional suffix. Typing
 * goes through `edit`, which updates the field's own text before it tells the parent. That text
 * and the focus state together decide whether the label is raised.
 */
import {
  TextInput,
  type TextInputHandle,
  type TextInputProps,
  useTheme,
} from '@kestrelvane/ui_base';
import { type ReactNode, type Ref, useImperativeHandle, useRef, useState } from 'react';
import { type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { PText } from '../text/PText';
import { FloatingLabel } from './FloatingLabel';
import { useOwnText } from './useOwnText';
import { useTextInputStyle } from './useTextInputStyle';

export interface CustomInputHandle {
  blur(): void;
  focus(): void;
}

interface CustomInputProps {
  ref?: Ref<CustomInputHandle>;
  value?: string;
  onTextChanged?: (text: string) => void;
  /**
   * Also the field's accessible name, unless `inputProps` has its own `aria-label`.
   */
  label?: string;
  labelStyle?: StyleProp<TextStyle>;
  /**
   * Gives way to the warning colour while `exception` is set; `style` can override both.
   */
  borderColor?: string;
  /** Colours the field and its label to mark an invalid text. */
  exception?: boolean;
  style?: StyleProp<ViewStyle>;
  /**
   * Spread last onto the text field, so its entries replace the component's own. An
   * `onChangeText`, `onBlur` or `onLayout` in here would cut off the text updates, the focus state
   * or the width measurement.
   */
  inputProps?: TextInputProps;
  onFocus?: () => void;
  renderSuffixView?: () => ReactNode;
  /**
   * The texts of chips at the right end of the field. The parent fills the field when one is
   * pressed.
   */
  tag?: readonly string[];
  tagWrapStyle?: StyleProp<ViewStyle>;
  /**
   * Gets the chip's position in `tag`. The texts serve as keys, so they have to differ.
   */
  onSelectTagIndex?: (index: number) => void;
}

/** A free-text field with a label that rises onto its border. */
export const CustomInput = ({
  ref,
  value,
  onTextChanged,
  label = '',
  labelStyle,
  borderColor,
  exception,
  style,
  inputProps = {},
  onFocus,
  renderSuffixView,
  tag = [],
  tagWrapStyle,
  onSelectTagIndex,
}: CustomInputProps) => {
  const theme = useTheme();
  const styles = useTextInputStyle();
  const field = useRef<TextInputHandle>(null);
  // Both methods look up the field when they are called, and do nothing while it isn't mounted.
  useImperativeHandle(ref, () => ({
    blur: () => field.current?.blur(),
    focus: () => field.current?.focus(),
  }));
  const [text, setText] = useOwnText(value);
  const [isFocused, setFocused] = useState(false);
  // Undefined until the first layout, and so is the label's resting width. After that the label
  // gets 15 less than the field: 185 for a field 200 wide.
  const [fieldWidth, setFieldWidth] = useState<number>();

  const edit = (input: string) => {
    setText(input);
    onTextChanged?.(input);
  };

  return (
    <View
      style={[styles.container, { borderColor: exception ? theme.warning : borderColor }, style]}
    >
      <TextInput
        ref={field}
        value={text}
        onChangeText={edit}
        onFocus={() => {
          onFocus?.();
          setFocused(true);
        }}
        onBlur={() => setFocused(false)}
        selectionColor={theme.quilmo}
        aria-label={label}
        onLayout={({ nativeEvent }) => setFieldWidth(nativeEvent.layout.width)}
        style={styles.input}
        {...inputProps}
      />
      <FloatingLabel
        text={label}
        isRaised={isFocused || text !== ''}
        restingTop={16}
        restingWidth={fieldWidth && fieldWidth - 15}
        style={[styles.label, labelStyle, exception && { color: theme.warning }]}
      />
      {tag.length > 0 && (
        <View style={[styles.tags, tagWrapStyle]}>
          {tag.map((name, index) => (
            <TouchableOpacity
              key={name}
              testID={`label_input_tagView_${name}_${index}`}
              onPress={() => onSelectTagIndex?.(index)}
              hitSlop={8}
              style={styles.tag}
            >
              <PText style={styles.tagText}>{name}</PText>
            </TouchableOpacity>
          ))}
        </View>
      )}
      {renderSuffixView?.()}
    </View>
  );
};
