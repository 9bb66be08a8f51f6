/*
 * Dialog in which the user edits their nickname. The caller owns the text, the visibility and the
 * submission; the dialog only reports edits, cancelling and confirming. A text that stands for a
 * missing name gets special care, so that the user can type at once without deleting it first.
 */
import { ModalWindow, PButton, PButtonType, shieldTaps } from '@kestrelvane/quilmo_trade_ui';
import {
  coloursOf,
  Text,
  type ThemeData,
  useColours,
  useStr,
  useStyle,
} from '@kestrelvane/ui_base';
import { useEffect } from 'react';
import { ActivityIndicator, KeyboardAvoidingView, StyleSheet, View } from 'react-native';
import { Constants } from '../../device/Constants';
import { FramedInput } from '../inputs/FramedInput';

/**
 * Limits what can be typed, not what the caller passes in: the text for a missing name may be
 * longer.
 */
const MAX_NAME_LENGTH = 15;

interface RenameDialogProps {
  visible: boolean;
  text: string;
  /** Whether the text stands for a missing name. Then the first letter replaces it. */
  isPlaceholder: boolean;
  /**
   * Also called with an empty text when a placeholder loses its full selection. With 16 letters, a
   * selection from 0 to 16 is kept, while a click that leaves 16 to 16 gives 0 < 16 and clears the
   * field. An empty text cannot trigger this again, because 0 < 0 is false.
   */
  onTextChanged: (text: string) => void;
  /**
   * Replaces only the confirm button with a spinner; the user can still cancel while the name is
   * being sent.
   */
  isSubmitting: boolean;
  onCancel: () => void;
  /**
   * The keyboard's submit key calls this too, even while the spinner hides the button, so the
   * caller must ignore a call during a submission.
   */
  onConfirm: () => void;
}

/** Only its buttons and the back key close the dialog. */
export const RenameDialog = ({
  visible,
  text,
  isPlaceholder,
  onTextChanged,
  isSubmitting,
  onCancel,
  onConfirm,
}: RenameDialogProps) => {
  const str = useStr();
  const styles = useStyle(createStyles);
  const { brand } = useColours();
  // The work is in the cleanup, which runs when `visible` turns false or when an open dialog is
  // unmounted. A dialog that was never opened shields nothing.
  useEffect(() => {
    if (!visible) return;
    // Ignores taps while the dialog closes: a second quick tap on a button must not reach the page
    // below.
    return () => shieldTaps();
  }, [visible]);
  return (
    <ModalWindow visible={visible} animationType="fade" onRequestClose={onCancel}>
      <KeyboardAvoidingView style={styles.layer} behavior="padding">
        <View style={styles.dialog}>
          <Text style={styles.title} role="heading">
            {str('change_name_title')}
          </Text>
          <FramedInput
            autoFocus
            selectTextOnFocus={isPlaceholder}
            onSelectionChange={({ nativeEvent: { selection } }) => {
              // A click ends the selection: letters would be added to the text, which leaves no room.
              if (isPlaceholder && selection.end - selection.start < text.length) onTextChanged('');
            }}
            value={text}
            onChangeText={onTextChanged}
            maxLength={MAX_NAME_LENGTH}
            placeholder={str('change_name_input_hint')}
            onSubmitEditing={onConfirm}
          />
          <View style={styles.buttons}>
            <PButton text={str('button_cancel')} style={styles.button} onPress={onCancel} />
            {isSubmitting ? (
              <ActivityIndicator style={styles.button} color={brand} />
            ) : (
              <PButton
                type={PButtonType.primary}
                text={str('button_confirm')}
                style={styles.button}
                onPress={onConfirm}
              />
            )}
          </View>
        </View>
      </KeyboardAvoidingView>
    </ModalWindow>
  );
};

const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    layer: {
      flex: 1,
      justifyContent: 'center',
      padding: 24,
      backgroundColor: '#00000099',
    },
    dialog: {
      padding: 20,
      borderRadius: 20,
      backgroundColor: colours.surface,
    },
    title: {
      marginBottom: 20,
      fontSize: 18,
      lineHeight: 25,
      fontWeight: Constants.bold_600,
      textAlign: 'center',
      color: colours.text,
    },
    buttons: { flexDirection: 'row', gap: 12, marginTop: 20 },
    button: { flex: 1 },
  });
};
