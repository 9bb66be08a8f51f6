/*
 * Shows the service number to write to and the message to send, each in a row that can be copied.
 * Nothing is sent from here and no session is started: the user sends the SMS themselves. The
 * account serves only to choose the number.
 */
import { toast } from '@kestrelvane/quilmo_trade_ui';
import { coloursOf, Text, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { StyleSheet } from 'react-native';
import { SMS_SERVICE_NUMBER, SMS_SERVICE_NUMBER_TAIWAN } from '../../messages/addresses';
import { CopyRow } from '../twoFactor/CopyRow';

/**
 * Explains how users with a phone number remove a lost authenticator: they prove who they are by an
 * SMS from their own phone.
 */
export const PhoneUnBindPage = ({ account = '' }: { account?: string }) => {
  const str = useStr();
  const styles = useStyle(createStyles);
  // The test includes the plus sign and all three digits: +886912345678 gets the Taiwan number,
  // while +8613912345678 gets the general one. So does an empty account, which is the default when
  // none is known.
  const number = account.startsWith('+886') ? SMS_SERVICE_NUMBER_TAIWAN : SMS_SERVICE_NUMBER;
  const showCopied = () => toast(str('copy_Tips'));
  return (
    <>
      <Text style={styles.text}>{str('ga_phone_unbind_message_Text', { number })}</Text>
      <CopyRow
        label={str('ga_phone_unbind_message')}
        text={str('ga_unbind_message_content')}
        onCopied={showCopied}
      />
      <CopyRow label={str('ga_unbind_message_send')} text={number} onCopied={showCopied} />
      <Text style={styles.hint}>{str('ga_phone_unbind_message_Tip')}</Text>
    </>
  );
};

const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    text: { marginBottom: 8, fontSize: 15, lineHeight: 22, color: colours.text },
    hint: { marginTop: 24, fontSize: 13, lineHeight: 19, color: colours.textSoft },
  });
};
