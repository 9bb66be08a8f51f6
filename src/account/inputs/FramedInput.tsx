/*
 * Puts a text input into a rounded frame that lights up on focus, with room for extra elements on
 * either side. It draws its own hint over the empty input, while the native placeholder stays
 * transparent. Screen readers get the hint as the input's label, so the drawn copy is hidden from
 * them.
 */
import {
  coloursOf,
  Text,
  TextInput,
  type TextInputProps,
  type ThemeData,
  useColours,
  useStyle,
} from '@kestrelvane/ui_base';
import { type ReactNode, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

/**
 * Leaves out the focus handlers because the frame needs them for its border, and replaces `style`
 * because it applies to the frame, not to the text.
 */
interface FramedInputProps extends Omit<TextInputProps, 'style' | 'onFocus' | 'onBlur'> {
  /**
   * Decides whether the hint is shown, so the caller must pass back each change; otherwise the
   * hint would cover the typed text.
   */
  value: string | undefined;
  before?: ReactNode;
  after?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

export const FramedInput = ({ before, after, style, ...props }: FramedInputProps) => {
  const { brand } = useColours();
  const styles = useStyle(createStyles);
  const [isFocused, setFocused] = useState(false);
  // The order around the spread props counts: callers can override what stands before it, such as
  // `autoCapitalize`, but not the focus handlers after it.
  return (
    <View style={[styles.frame, isFocused && styles.focused, style]}>
      {before}
      <View style={styles.field}>
        <TextInput
          aria-label={props.placeholder}
          placeholderTextColor="transparent"
          selectionColor={brand}
          autoCapitalize="none"
          autoCorrect={false}
          {...props}
          onFocus={() => setFocused(true)}
          onBlur={() => setFocused(false)}
          style={styles.text}
        />
        {/* Replaces the native placeholder, whose one line is too short for some hints. */}
        {!props.value && (
          <View style={styles.hintBox} aria-hidden>
            <Text style={styles.hint} numberOfLines={2}>
              {props.placeholder}
            </Text>
          </View>
        )}
      </View>
      {after}
    </View>
  );
};

const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  // The border is transparent rather than absent, so that focus doesn't shift the content. The
  // hint lets touches through to the input below it.
  return StyleSheet.create({
    frame: {
      flexDirection: 'row',
      alignItems: 'center',
      height: 52,
      borderWidth: 1,
      borderRadius: 12,
      borderColor: 'transparent',
      backgroundColor: colours.field,
    },
    focused: { borderColor: colours.brand },
    // Keeps enough room for a code of six digits.
    field: { flex: 1, minWidth: 84, height: '100%' },
    text: {
      width: '100%',
      height: '100%',
      paddingHorizontal: 15,
      paddingVertical: 0,
      fontSize: 15,
      color: colours.text,
    },
    hintBox: {
      ...StyleSheet.absoluteFill,
      justifyContent: 'center',
      paddingHorizontal: 15,
      pointerEvents: 'none',
    },
    hint: { fontSize: 14, lineHeight: 18, color: colours.textSoft },
  });
};
