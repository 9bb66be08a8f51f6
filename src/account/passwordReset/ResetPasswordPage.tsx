/*
 * Lets the user enter an account and resets its password. A tap on the button or a submit in the
 * field creates a `ResetPasswordSession`, which calls back into `useAccountOperation` whenever the
 * service wants a code or the new password. The operation's `isRunning` locks the form meanwhile.
 * Success signs the user out and leads to the account screen, while an error unlocks the form and
 * shows a message.
 */
import { VerifyCodeAction } from '@kestrelvane/asset_lib';
import { useRouteParams } from '@kestrelvane/quilmo_trade_ui';
import { useLocale, useStr } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { Keyboard } from 'react-native';
import { showToast } from '../../device/nativeHelpers';
import { AppRouterName, MainRouterName } from '../../navigation/routeNames';
import { TYPE_ACCOUNT_SIGN_OUT } from '../../store/actionTypes';
import { dispatch } from '../../store/dispatch';
import { parseErrorTips } from '../accountErrorTips';
import { checkAccountIsCanPress, checkAndGetAccount } from '../accountInput';
import { AccountField } from '../form/AccountField';
import { AccountFormPage } from '../form/AccountFormPage';
import { NextButton } from '../form/NextButton';
import { type AccountTypeItem, useAccountTypeList, usualAccountKind } from '../inputs/accountKinds';
import { useAccountOperation } from '../useAccountOperation';
import { ResetPasswordSession } from './ResetPasswordSession';

interface ResetPasswordParams {
  accountCode: AccountTypeItem['id'];
}

export const ResetPasswordPage = () => {
  const str = useStr();
  const locale = useLocale();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const { accountCode } = useRouteParams<ResetPasswordParams>();
  const kinds = useAccountTypeList();
  // The profile page opens this page without an `accountCode`, in which case the country's usual
  // kind is preselected.
  const [kind, setKind] = useState(accountCode ?? usualAccountKind());
  const [accountText, setAccountText] = useState('');
  const operation = useAccountOperation(VerifyCodeAction.forgetPassword);
  const { isRunning } = operation;

  const reset = () => {
    Keyboard.dismiss();
    // The disabled button does not cover every way in, because the field's `onSubmit` calls this
    // function too.
    if (isRunning) return;
    const account = checkAndGetAccount(kind, accountText, str);
    // Without a usable account, it stops before a session exists, so there is nothing to end.
    if (!account) return;

    const session = new ResetPasswordSession(
      operation.askForCodes(account),
      operation.askForPassword,
      () => {
        showToast(str('reset_password_success'));
        // A signed-in user can start a reset from the profile page, so the app's sign-in is
        // dropped before the account screen opens.
        dispatch(TYPE_ACCOUNT_SIGN_OUT, '');
        navigation.navigate(AppRouterName.Main, { screen: MainRouterName.Account });
      },
      operation.end,
      (error) => {
        // Ends the operation first, so that the form is usable again for another try.
        operation.end();
        showToast(parseErrorTips(error));
      },
    );
    // The operation must know the session before the request starts, since the service's questions
    // are answered through that operation.
    operation.begin(session);
    session.sendVerifyCode(account, locale);
  };

  return (
    <AccountFormPage title={str('account_reset_password_page_title')}>
      <AccountField
        kind={kind}
        onKindChange={setKind}
        kinds={kinds}
        choiceTitle={str('account_choose_reset_password_with')}
        isLocked={isRunning}
        onValueChanged={setAccountText}
        onSubmit={reset}
      />
      <NextButton
        isReady={checkAccountIsCanPress(kind, accountText) && !isRunning}
        isBusy={isRunning}
        onPress={reset}
      />
    </AccountFormPage>
  );
};

export default ResetPasswordPage;
