/*
 * Asks for a code from the authenticator to turn it off. The page keeps the typed code, while
 * useUnbinding sends it and reports whether a request is running. The form shows just for a
 * signed-in user whose authenticator is bound; otherwise a loading view takes its place.
 */
import {
  FormScrollView,
  LabelInput2,
  LoadingView,
  PButton,
  PButtonType,
} from '@kestrelvane/quilmo_trade_ui';
import {
  coloursOf,
  Text,
  type ThemeData,
  useColours,
  useStr,
  useStyle,
} from '@kestrelvane/ui_base';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { Constants } from '../../device/Constants';
import { OtpState } from '../../store/AppStoreState';
import { useAccountInfo } from '../../store/accountSlice';
import { isVerifyCode } from '../accountRules';
import { useCloseOnSignOut } from '../useCloseOnSignOut';
import { useOtpState } from './useOtpState';
import { useUnbinding } from './useUnbinding';

export const GoogleAuthUnBindPage = () => {
  const str = useStr();
  // Given to the input as its label's background, so that the label blends into the page.
  const { page } = useColours();
  const styles = useStyle(createStyles);
  const { userId } = useAccountInfo();
  const otpState = useOtpState();
  const [code, setCode] = useState('');
  const { isUnbinding, unbind } = useUnbinding();
  useCloseOnSignOut();
  // Covers an unknown state as well as an unbound one. The form therefore disappears once the
  // store no longer says BOUND. The hooks above must run before this return.
  if (!userId || otpState !== OtpState.BOUND) return <LoadingView />;

  const edit = (input: string) => {
    setCode(input);
    // Sends a complete code without waiting for the button. It uses input because code still has
    // the previous text until the next render. The button is less strict: it passes on whatever
    // was typed, as long as it isn't empty.
    if (isVerifyCode(input)) unbind(input);
  };

  return (
    <FormScrollView contentContainerStyle={styles.page}>
      <Text style={styles.title}>{str('ga_unbind_account_title')}</Text>
      <LabelInput2
        autoFocus
        label={str('account_bind_ga_2fa_tip')}
        labelBG={page}
        value={code}
        onTextChanged={edit}
      />
      <Text style={styles.hint}>{str('ga_unbind_account_title_tips')}</Text>
      <PButton
        type={PButtonType.primary}
        text={str('trade_enter')}
        style={styles.button}
        disabled={!code}
        loading={isUnbinding}
        onPress={() => unbind(code)}
      />
    </FormScrollView>
  );
};

/**
 * The button has a fixed width of 240 and centres itself, while the texts use the full width
 * between the paddings.
 */
const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    page: { paddingTop: 16, paddingHorizontal: 24, paddingBottom: Constants.bottomOffset },
    title: {
      marginBottom: 20,
      fontSize: 16,
      lineHeight: 22,
      fontWeight: Constants.bold_600,
      color: colours.text,
    },
    hint: { marginTop: 16, fontSize: 13, lineHeight: 19, color: colours.textSoft },
    button: { alignSelf: 'center', width: 240, marginTop: 32 },
  });
};

export default GoogleAuthUnBindPage;
