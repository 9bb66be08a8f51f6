/*
 * Shows the sign-out button and, while signing out, a spinner in its place. It does not touch the
 * store or navigate; it only starts `AccountManager.signOut` and waits for its end.
 */
import { coloursOf, Text, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { useState } from 'react';
import {
  ActivityIndicator,
  Pressable,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { AccountManager } from '../AccountManager';

/** Button that signs the user out. The profile page then closes by itself. */
export const SignOutItem = ({ style }: { style?: StyleProp<ViewStyle> }) => {
  const str = useStr();
  const styles = useStyle(createStyles);
  const [isSigningOut, setSigningOut] = useState(false);

  const signOut = () => {
    // Takes the button off the screen, so that a second tap cannot start another sign-out.
    setSigningOut(true);
    // Serves success and failure alike: after an error the button comes back, and the user can try
    // again.
    const finish = () => setSigningOut(false);
    AccountManager.shared.signOut().subscribe({ next: finish, error: finish });
  };

  return (
    <View style={[styles.row, style]}>
      {isSigningOut ? (
        <ActivityIndicator color={styles.text.color} />
      ) : (
        <Pressable style={styles.button} role="button" onPress={signOut}>
          <Text style={styles.text}>{str('sign_out_button')}</Text>
        </Pressable>
      )}
    </View>
  );
};

/**
 * The row keeps its height of 48 when the spinner replaces the button, so nothing below it moves.
 */
const createStyles = (theme: ThemeData) =>
  StyleSheet.create({
    row: { height: 48, justifyContent: 'center' },
    button: { height: '100%', justifyContent: 'center' },
    text: { fontSize: 15, textAlign: 'center', color: coloursOf(theme).warning },
  });
