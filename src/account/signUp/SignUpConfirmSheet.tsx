/*
 * Lays out a bottom sheet with a notice, smaller details below it and a confirm button. The sheet
 * keeps no state and closes nothing itself: what happens after the button is pressed is up to
 * onConfirm.
 */
import { SheetContentWrap } from '@kestrelvane/quilmo_trade_ui';
import { coloursOf, type Str, Text, type ThemeData, useStyle } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';

interface SignUpConfirmSheetProps {
  title: string;
  /**
   * Looks up the notice, the details and the button text. The title, in contrast, arrives ready to
   * show.
   */
  str: Str;
  onConfirm: () => void;
}

/** Shows users in mainland China that they can't sign up. */
export const SignUpConfirmSheet = ({ title, str, onConfirm }: SignUpConfirmSheetProps) => {
  const styles = useStyle(createStyles);
  return (
    <SheetContentWrap
      title={title}
      content={
        <View style={styles.texts}>
          <Text style={styles.notice}>{str('sign_up_ip_check_desc')}</Text>
          <Text style={styles.details}>{str('sign_up_ip_check_country')}</Text>
        </View>
      }
      confirmButton={str('trade_enter')}
      onConfirm={onConfirm}
    />
  );
};

/**
 * Goes to useStyle as a function because the text colours depend on the theme.
 */
const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    texts: { marginTop: 18, gap: 12 },
    notice: { fontSize: 15, lineHeight: 21, color: colours.text },
    details: { fontSize: 12, lineHeight: 17, color: colours.textSoft },
  });
};
