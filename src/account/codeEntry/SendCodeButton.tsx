/*
 * Requests another SMS or e-mail code and counts down until the next request is allowed. A press
 * first settles the channel, which may open a sheet, and only then starts the request; the ids in
 * the reply go to `setCodeId`. The countdown begins when the button mounts, so it starts out
 * disabled.
 */
import type { VerifyCodeAction } from '@kestrelvane/asset_lib';
import { DecidingPressable } from '@kestrelvane/quilmo_trade_ui';
import { coloursOf, Text, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { ActivityIndicator, StyleSheet } from 'react-native';
import { Constants } from '../../device/Constants';
import type { CodeIds } from '../verifyKinds';
import type { CodeInputParams } from './CodeInputParams';
import { useChannelChoice } from './useChannelChoice';
import { useCodeSending } from './useCodeSending';

interface SendCodeButtonProps {
  verifyType: 'sms_code' | 'email_code';
  action: VerifyCodeAction;
  tokenData: CodeInputParams['tokenData'];
  /**
   * Matters only for SMS codes, where its dialling prefix helps to decide whether a phone call is
   * offered. Without it, `Constants.mcc` alone decides.
   */
  account?: string;
  setCodeId: (ids: CodeIds) => void;
}

export const SendCodeButton = ({
  verifyType,
  action,
  tokenData,
  account,
  setCodeId,
}: SendCodeButtonProps) => {
  const str = useStr();
  const styles = useStyle(createStyles);
  const chooseChannel = useChannelChoice(verifyType, account);
  const { isSending, secondsLeft, send } = useCodeSending(action, tokenData, setCodeId);
  // Needs both parts: after a press at 0 seconds, only `isSending` blocks a second request. A sent
  // code then starts 60 new seconds, while a failure other than "too soon" leaves 0, so that the
  // user can retry at once.
  const isWaiting = isSending || secondsLeft > 0;
  return (
    <DecidingPressable
      style={styles.button}
      role="button"
      accessibilityState={{ disabled: isWaiting, busy: isSending }}
      disabled={isWaiting}
      onPress={() => chooseChannel(send)}
    >
      {isSending && <ActivityIndicator size={14} color={styles.waiting.color} />}
      <Text style={[styles.text, isWaiting && styles.waiting]}>
        {secondsLeft > 0 && !isSending
          ? str('sign_up_resend_time_verification_code', { seconds: secondsLeft })
          : str('sign_up_send_verification_code')}
      </Text>
    </DecidingPressable>
  );
};

const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    button: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 6,
      height: '100%',
      flexShrink: 1,
      paddingRight: 15,
    },
    text: { flexShrink: 1, fontSize: 14, fontWeight: Constants.bold, color: colours.brand },
    waiting: { color: colours.textSoft },
  });
};
