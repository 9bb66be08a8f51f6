import {
  coloursOf,
  plainDigits,
  Text,
  TextInput,
  type TextInputHandle,
  type ThemeData,
  useStyle,
} from '@kestrelvane/ui_base';
import { useRef, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Constants } from '../../device/Constants';

const CELLS = [0, 1, 2, 3, 4, 5];
const GAP = 10;
/** The space that the page must leave at each side of the cells. */
export const PAGE_PADDING = 20;
const CELL_WIDTH =
  (Constants.screenWidth - 2 * PAGE_PADDING - (CELLS.length - 1) * GAP) / CELLS.length;

interface CodeCellsProps {
  code: string;
  onChange: (code: string) => void;
  label: string;
}

/**
 * Input for a six-digit code, with a cell for each digit. One invisible text field behind the cells
 * receives the input. Its caret must not be hidden: Android offers to paste only at a caret.
 */
export const CodeCells = ({ code, onChange, label }: CodeCellsProps) => {
  const styles = useStyle(createStyles);
  const field = useRef<TextInputHandle>(null);
  const [isFocused, setFocused] = useState(false);

  const edit = (input: string) => {
    const digits = plainDigits(input).replace(/\D/g, '').slice(0, CELLS.length);
    if (digits.length === CELLS.length) field.current?.blur();
    onChange(digits);
  };

  return (
    <View style={styles.row}>
      <TextInput
        ref={field}
        autoFocus
        value={code}
        onChangeText={edit}
        onFocus={() => setFocused(true)}
        onBlur={() => setFocused(false)}
        aria-label={label}
        inputMode="numeric"
        autoComplete="off"
        style={styles.field}
      />
      {CELLS.map((index) => {
        const isNext = index === code.length;
        return (
          <Pressable
            key={index}
            style={[
              styles.cell,
              index <= code.length && styles.reached,
              index >= code.length && styles.empty,
            ]}
            // Hides the cells from screen readers, which use the text field instead.
            aria-hidden
            tabIndex={-1}
            onPress={() => {
              onChange(code.slice(0, index));
              field.current?.focus();
            }}
          >
            {isFocused && isNext ? (
              <View style={styles.cursor} />
            ) : (
              <Text style={styles.digit}>{code[index]}</Text>
            )}
          </Pressable>
        );
      })}
    </View>
  );
};

const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    row: { flexDirection: 'row', justifyContent: 'center', gap: GAP },
    // Not less than this: iOS passes no touches to views that are almost transparent.
    field: { ...StyleSheet.absoluteFill, opacity: 0.02 },
    cell: {
      width: CELL_WIDTH,
      height: CELL_WIDTH * 1.2,
      alignItems: 'center',
      justifyContent: 'center',
      borderBottomWidth: 2,
      borderBottomColor: colours.textFaint,
    },
    // Lets touches through to the text field, where a long press offers to paste a code.
    empty: { pointerEvents: 'none' },
    reached: { borderBottomColor: colours.text },
    digit: {
      fontSize: CELL_WIDTH * 0.8,
      lineHeight: CELL_WIDTH - 2,
      color: colours.text,
    },
    cursor: { width: 2, height: CELL_WIDTH * 0.6, backgroundColor: colours.brand },
  });
};
