import { plainDigits, useStr } from '@kestrelvane/ui_base';
import type { ReactNode } from 'react';
import { Image, StyleSheet } from 'react-native';
import emailIcon from '../../images/ic_email.png';
import authenticatorIcon from '../../images/ic_ga.png';
import phoneIcon from '../../images/ic_phone.png';
import { FramedInput } from '../inputs/FramedInput';
import type { CodeKind } from '../verifyKinds';

/** Number of digits in a verification code. */
export const CELL_COUNT = 6;

const looks = {
  sms_code: { icon: phoneIcon, hint: 'withdraw_verify_sms_input_hint' },
  email_code: { icon: emailIcon, hint: 'withdraw_verify_email_input_hint' },
  verify_otp: { icon: authenticatorIcon, hint: 'google_authenticator_tips_input' },
} as const;

interface CodeInputItemProps {
  verifyType: CodeKind;
  value: string;
  setValue: (text: string) => void;
  autoFocus?: boolean;
  onSubmitEditing?: () => void;
  /**
   * The button that sends the code again. Absent for the authenticator, whose codes are never sent.
   */
  sendButton?: ReactNode;
}

export const CodeInputItem = ({
  verifyType,
  value,
  setValue,
  autoFocus,
  onSubmitEditing,
  sendButton,
}: CodeInputItemProps) => {
  const str = useStr();
  const { icon, hint } = looks[verifyType];
  // Keeps only the digits of the text, at most six. With `maxLength` instead, a code that is pasted
  // with blanks or words would lose digits.
  const edit = (text: string) => {
    const code = plainDigits(text).replace(/\D/g, '').slice(0, CELL_COUNT);
    if (code !== value) setValue(code);
  };
  return (
    <FramedInput
      value={value}
      onChangeText={edit}
      autoFocus={autoFocus}
      onSubmitEditing={onSubmitEditing}
      placeholder={str(hint)}
      inputMode="numeric"
      // Phones and their browsers suggest the code of an SMS that has just arrived.
      autoComplete={verifyType === 'sms_code' ? 'one-time-code' : 'off'}
      before={<Image source={icon} style={styles.icon} />}
      after={sendButton}
      style={styles.field}
    />
  );
};

const styles = StyleSheet.create({
  field: { marginBottom: 12 },
  icon: { width: 22, height: 22, marginLeft: 15 },
});
