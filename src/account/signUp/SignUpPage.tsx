/*
 * Lets the user enter a phone number or an e-mail address and starts the sign-up with it. The
 * input lives in this page's state, while the running operation belongs to useAccountOperation,
 * whose isRunning locks the field and marks the button as busy. The submit key and the button both
 * lead to signUp, which checks the account, builds a session from callbacks and sends the request.
 * The session then asks for codes and a password through these callbacks, and reports back
 * success, cancellation or an error.
 */
import { VerifyCodeAction } from '@kestrelvane/asset_lib';
import { isRecord } from '@kestrelvane/trade_lib';
import { useLocale, useStr } from '@kestrelvane/ui_base';
import {
  type NavigationProp,
  type ParamListBase,
  StackActions,
  useNavigation,
} from '@react-navigation/native';
import { useState } from 'react';
import { Keyboard } from 'react-native';
import { Constants } from '../../device/Constants';
import { showToast } from '../../device/nativeHelpers';
import { AppRouterName } from '../../navigation/routeNames';
import { parseErrorTips } from '../accountErrorTips';
import { checkAccountIsCanPress, checkAndGetAccount } from '../accountInput';
import { AccountCode } from '../accountRules';
import { AccountField } from '../form/AccountField';
import { AccountFormPage } from '../form/AccountFormPage';
import { FormLink } from '../form/FormLink';
import { NextButton } from '../form/NextButton';
import { type AccountTypeItem, SignType } from '../inputs/accountKinds';
import { Space } from '../inputs/Space';
import { useAccountOperation } from '../useAccountOperation';
import { SignUpSession } from './SignUpSession';
import { useSignUpNotices } from './useSignUpNotices';

const REFUSED_MAIL_SERVICE = -3300;

/**
 * Whether the phone is in Taiwan (mobile country code 466). Only there does the page begin with
 * signing up by phone number, because it offers no other country's dialling prefix.
 */
const isInTaiwan = () => Constants.mcc === '466';

export const SignUpPage = () => {
  const str = useStr();
  const locale = useLocale();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  // Needed even if no mail notice is ever shown: calling this hook also starts the country check
  // that can block the page.
  const { showMailNotice } = useSignUpNotices();
  // The country check counts for the first render; after that, the user's choice in the field
  // decides.
  const [kind, setKind] = useState<AccountTypeItem['id']>(
    isInTaiwan() ? AccountCode.PHONE_NUMBER : AccountCode.EMAIL,
  );
  const [accountText, setAccountText] = useState('');
  const operation = useAccountOperation(VerifyCodeAction.register);
  const { isRunning } = operation;

  const kinds: AccountTypeItem[] = [
    { id: AccountCode.PHONE_NUMBER, title: str('account_sign_in_with_phone_number') },
    { id: AccountCode.EMAIL, title: str('account_sign_in_with_email') },
  ];

  const signUp = () => {
    // The field can submit too, so a disabled button alone would not prevent a second session.
    if (isRunning) return;
    Keyboard.dismiss();
    // Without a usable account the function stops here, before any session exists.
    const account = checkAndGetAccount(kind, accountText, str);
    if (!account) return;

    const session = new SignUpSession(
      operation.askForCodes(),
      operation.askForPassword,
      () => navigation.dispatch(StackActions.popToTop()),
      operation.end,
      (error) => {
        // Ends the operation first, so that the page is usable again behind the notice or toast.
        operation.end();
        if (isRecord(error) && error.code === REFUSED_MAIL_SERVICE) showMailNotice();
        else showToast(parseErrorTips(error));
      },
    );
    // Registers the session with the operation before the request goes out, so that no answer can
    // arrive ahead of it.
    operation.begin(session);
    session.sendVerifyCode(account, kind, locale);
  };

  return (
    <AccountFormPage title={str('sign_up_title')}>
      <AccountField
        kind={kind}
        onKindChange={setKind}
        kinds={kinds}
        choiceTitle={str('account_choose_sign_up_with')}
        from={SignType.signUp}
        isLocked={isRunning}
        onValueChanged={setAccountText}
        onSubmit={signUp}
      />
      <NextButton
        isReady={checkAccountIsCanPress(kind, accountText)}
        isBusy={isRunning}
        onPress={signUp}
      />
      <Space height={16} />
      <FormLink
        text={str('account_sign_in_with_exist_account')}
        onPress={() => navigation.dispatch(StackActions.replace(AppRouterName.SignIn))}
      />
    </AccountFormPage>
  );
};

export default SignUpPage;
