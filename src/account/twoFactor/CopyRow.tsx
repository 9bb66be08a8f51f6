/*
 * Shows a labelled value with a button that copies it. The row doesn't confirm the copying itself
 * but calls onCopied, so the page decides what the user sees.
 */
import { coloursOf, Text, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { Keyboard, Pressable, StyleSheet, View } from 'react-native';
import { Constants } from '../../device/Constants';
import { copyText } from '../../device/clipboard';

interface CopyRowProps {
  label: string;
  /**
   * Shown and copied unchanged, so it must not contain decoration that the user should not paste
   * elsewhere.
   */
  text: string;
  /**
   * Called right after copyText returns; the row passes on no result of the copying.
   */
  onCopied: () => void;
}

export const CopyRow = ({ label, text, onCopied }: CopyRowProps) => {
  const str = useStr();
  const styles = useStyle(createStyles);
  return (
    <View style={styles.row}>
      <View style={styles.texts}>
        <Text style={styles.label}>{label}</Text>
        <Text style={styles.text} selectable>
          {text}
        </Text>
      </View>
      <Pressable
        style={styles.button}
        role="button"
        aria-label={`${str('button_copy')} ${label}`}
        hitSlop={8}
        onPress={() => {
          // Closes the keyboard, which may be open for another field of the page, before onCopied
          // gives its feedback.
          Keyboard.dismiss();
          copyText(text);
          onCopied();
        }}
      >
        <Text style={styles.buttonText}>{str('button_copy')}</Text>
      </Pressable>
    </View>
  );
};

const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  // The texts take the remaining width, so a long value wraps instead of pushing the button out.
  // The button is drawn 32 high, and hitSlop extends its touch area by up to 8 on each side.
  return StyleSheet.create({
    row: { flexDirection: 'row', alignItems: 'center', marginTop: 16 },
    texts: { flex: 1, marginRight: 12 },
    label: { fontSize: 13, lineHeight: 18, color: colours.textSoft },
    text: {
      marginTop: 4,
      fontSize: 17,
      lineHeight: 24,
      fontWeight: Constants.bold_600,
      color: colours.brand,
    },
    button: {
      height: 32,
      justifyContent: 'center',
      paddingHorizontal: 14,
      borderRadius: 16,
      backgroundColor: colours.field,
    },
    buttonText: { fontSize: 13, fontWeight: Constants.bold, color: colours.brand },
  });
};
