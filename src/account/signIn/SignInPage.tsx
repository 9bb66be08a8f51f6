/*
 * Shows the sign-in form and runs each attempt as a `SignInSession`. The fields are checked first,
 * then `useAccountOperation` tracks the session, supplies its code requests and tells the form
 * whether it is busy. Success returns to the first screen of the stack, while a cancel or an error
 * makes the form usable again. One attempt runs at a time, and going to the password reset cancels
 * it.
 */
import { VerifyCodeAction } from '@kestrelvane/asset_lib';
import { type TextInputHandle, useLocale, useStr } from '@kestrelvane/ui_base';
import {
  type NavigationProp,
  type ParamListBase,
  StackActions,
  useNavigation,
} from '@react-navigation/native';
import { useRef, useState } from 'react';
import { Keyboard } from 'react-native';
import { showToast } from '../../device/nativeHelpers';
import { AppRouterName } from '../../navigation/routeNames';
import { parseSignInErrorTips } from '../accountErrorTips';
import { checkAccountIsCanPress, checkAndGetAccount, checkAndGetPassword } from '../accountInput';
import { AccountField } from '../form/AccountField';
import { AccountFormPage } from '../form/AccountFormPage';
import { FormLink } from '../form/FormLink';
import { NextButton } from '../form/NextButton';
import { useAccountTypeList, usualAccountKind } from '../inputs/accountKinds';
import { PasswordInput } from '../inputs/PasswordInput';
import { Space } from '../inputs/Space';
import { useAccountOperation } from '../useAccountOperation';
import { SignInSession } from './SignInSession';

export const SignInPage = () => {
  const str = useStr();
  const locale = useLocale();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const kinds = useAccountTypeList();
  const [kind, setKind] = useState(usualAccountKind);
  const [accountText, setAccountText] = useState('');
  const [passwordText, setPasswordText] = useState('');
  const passwordField = useRef<TextInputHandle>(null);
  const operation = useAccountOperation(VerifyCodeAction.login);
  const { isRunning } = operation;

  const signIn = () => {
    // The keyboard's submit key calls this too, and isn't held back by the button's `isReady`.
    if (isRunning) return;
    Keyboard.dismiss();
    const account = checkAndGetAccount(kind, accountText, str);
    // The password is checked only if the account is valid, so the user deals with one mistake at
    // a time.
    const password = account && checkAndGetPassword(passwordText, str);
    if (!account || !password) return;

    const session = new SignInSession(
      operation.askForCodes(account),
      () => navigation.dispatch(StackActions.popToTop()),
      operation.end,
      (error) => {
        // Ends the operation first, so the form is free for another attempt while the toast shows.
        operation.end();
        showToast(parseSignInErrorTips(error));
      },
    );
    // The operation has to know the session before it starts. Otherwise `operation.cancel`
    // couldn't reach a sign-in that is already running.
    operation.begin(session);
    session.signIn(account, password, locale);
  };

  const resetPassword = () => {
    Keyboard.dismiss();
    // Cancels a running sign-in, which could otherwise open its pages while the user resets the
    // password.
    operation.cancel();
    // Hands over the chosen kind of account, so the user's choice isn't lost on the reset page.
    navigation.navigate(AppRouterName.ResetPassword, { accountCode: kind });
  };

  return (
    <AccountFormPage title={str('sign_in_title')}>
      <AccountField
        kind={kind}
        onKindChange={setKind}
        kinds={kinds}
        choiceTitle={str('account_choose_sign_in_with')}
        isLocked={isRunning}
        onValueChanged={setAccountText}
        onSubmit={() => passwordField.current?.focus()}
      />
      <Space height={12} />
      <PasswordInput
        ref={passwordField}
        placeholder={str('account_set_password_placeholder')}
        value={passwordText}
        onValueChange={setPasswordText}
        onSubmitEditing={signIn}
      />
      <NextButton
        isReady={checkAccountIsCanPress(kind, accountText) && !!passwordText && !isRunning}
        isBusy={isRunning}
        onPress={signIn}
      />
      <Space height={16} />
      <FormLink text={str('forget_password')} onPress={resetPassword} />
      <FormLink
        text={str('sign_up_no_account')}
        onPress={() => navigation.dispatch(StackActions.replace(AppRouterName.SignUp))}
      />
    </AccountFormPage>
  );
};

export default SignInPage;
