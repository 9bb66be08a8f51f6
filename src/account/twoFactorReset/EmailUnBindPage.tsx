/*
 * Collects an e-mail account and its password, then runs an UnBindOtpSession that uses them to ask
 * for the removal. When the session needs proof, it opens the page of step 2 and hands it the
 * verify callback, the cancel function and the saved answers. Step 2 closes itself before it calls
 * verify, so this page is in front again, with its button loading, while the request is decided.
 * Success closes this page too; a failure leaves both fields filled for another attempt.
 */
import { VerifyCodeAction } from '@kestrelvane/asset_lib';
import { PButton, PButtonType, toast } from '@kestrelvane/quilmo_trade_ui';
import { useLocale, useStr } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { useRef, useState } from 'react';
import { Keyboard, StyleSheet } from 'react-native';
import { AppRouterName } from '../../navigation/routeNames';
import { parseErrorTips } from '../accountErrorTips';
import { checkAndGetAccount, checkAndGetPassword } from '../accountInput';
import { AccountCode } from '../accountRules';
import { EyeButton } from '../inputs/EyeButton';
import { Space } from '../inputs/Space';
import { useAccountOperation } from '../useAccountOperation';
import { useGoBackWhen } from '../useGoBackWhen';
import { OutlinedInput } from './OutlinedInput';
import { noAnswers, type ReviewParams } from './reviewAnswers';
import { StepMarker } from './StepMarker';
import { UnBindOtpSession } from './UnBindOtpSession';

/**
 * Step 1 of the request to remove a lost authenticator: account and password. The password itself
 * never leaves the phone.
 */
export const EmailUnBindPage = ({ account: knownAccount = '' }: { account?: string }) => {
  const str = useStr();
  const locale = useLocale();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const [accountText, setAccountText] = useState(knownAccount);
  const [passwordText, setPasswordText] = useState('');
  const [isHidden, setHidden] = useState(true);
  const { isRunning, begin, cancel } = useAccountOperation(VerifyCodeAction.reset_otp);
  const [isSubmitted, setSubmitted] = useState(false);
  // The user's answers to the questions of step 2. After a wrong password the user returns to this
  // page, and needn't answer the questions again.
  const answers = useRef(noAnswers);
  useGoBackWhen(isSubmitted);

  const next = () => {
    // The button is disabled while a request runs, but the keyboard's submit key calls this
    // function directly, so the check is needed here too.
    if (isRunning) return;
    Keyboard.dismiss();
    const account = checkAndGetAccount(AccountCode.EMAIL, accountText, str);
    // Without a valid account the password check is skipped, and the next line stops before a
    // session is created.
    const password = account && checkAndGetPassword(passwordText, str);
    if (!account || !password) return;

    const session = new UnBindOtpSession(
      (verifyTypes, tokenData, codeIds, _, verify) => {
        const params: Partial<ReviewParams> = {
          action: VerifyCodeAction.reset_otp,
          verifyTypes,
          codeIds,
          tokenData,
          verify,
          account,
          cancel,
          answers: answers.current,
          // Writes to a ref, so typing in step 2 doesn't render this page again. The params of the
          // next attempt read the ref when they are built, and so start with the latest answers.
          saveAnswers: (changed) => {
            answers.current = changed;
          },
        };
        navigation.navigate(AppRouterName.EmailAuthUnBind, params);
      },
      () => {
        toast(str('order_state_submitted'));
        setSubmitted(true);
      },
      cancel,
      (error) => {
        // Drops the session and sets isRunning to false; otherwise the button would stay disabled
        // and the user couldn't try again.
        cancel();
        toast(parseErrorTips(error));
      },
    );
    // The session must be registered before it starts: cancel acts on the registered session, and
    // if a failure arrived at once, a later begin would leave isRunning true with nothing running.
    begin(session);
    session.unBindOtp(account, password, locale);
  };

  return (
    <>
      <StepMarker step={1} />
      <OutlinedInput
        label={str('account_set_account_placeholder')}
        value={accountText}
        onTextChanged={setAccountText}
        inputProps={{ inputMode: 'email', autoCapitalize: 'none', autoCorrect: false }}
      />
      <Space height={16} />
      <OutlinedInput
        label={str('account_set_password_placeholder')}
        value={passwordText}
        onTextChanged={setPasswordText}
        inputProps={{
          secureTextEntry: isHidden,
          autoCapitalize: 'none',
          autoCorrect: false,
          spellCheck: false,
          autoComplete: 'current-password',
          onSubmitEditing: next,
        }}
        renderSuffixView={() => (
          <EyeButton isOpen={!isHidden} onPress={() => setHidden(!isHidden)} />
        )}
      />
      <PButton
        type={PButtonType.primary}
        text={str('ga_bind_button_next')}
        style={styles.button}
        disabled={!accountText || !passwordText || isRunning}
        loading={isRunning}
        onPress={next}
      />
    </>
  );
};

const styles = StyleSheet.create({
  button: { alignSelf: 'center', width: 240, marginTop: 32 },
});
