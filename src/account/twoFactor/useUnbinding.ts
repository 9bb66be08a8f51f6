import { toast } from '@kestrelvane/quilmo_trade_ui';
import { State } from '@kestrelvane/trade_lib';
import { useStr } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { Keyboard } from 'react-native';
import { isRecord } from '../../device/storedValue';
import { AppRouterName } from '../../navigation/routeNames';
import { OtpState } from '../../store/accountSlice';
import { TYPE_ACCOUNT_REFRESH_OTP } from '../../store/actionTypes';
import { dispatch } from '../../store/dispatch';
import { AccountManager } from '../AccountManager';
import { isVerifyCode } from '../accountRules';
import { watchUser } from '../watchUser';

const WRONG_CODE = -30203;

/** Takes the authenticator off the account, with one of its codes. */
export function useUnbinding() {
  const str = useStr();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const [progress, setProgress] = useState<State>(State.UNKNOWN);

  const unbind = (code: string) => {
    Keyboard.dismiss();
    if (progress === State.ING) return;
    if (!isVerifyCode(code)) return toast(str('invalid_verification_code_toast'));
    setProgress(State.ING);
    const isSameUser = watchUser();
    AccountManager.shared.unbindOTP(code).subscribe({
      next: () => {
        toast(str('google_authenticator_unbind_button'));
        setProgress(State.DONE);
        if (isSameUser()) dispatch(TYPE_ACCOUNT_REFRESH_OTP, { otpState: OtpState.NOT_BOUND });
        if (navigation.isFocused()) navigation.navigate(AppRouterName.Main);
      },
      error: (failure: unknown) => {
        setProgress(State.FAILED);
        toast(
          isRecord(failure) && failure.code === WRONG_CODE
            ? str('verification_code_error')
            : `${str('google_authenticator_unbind_failed')} ${JSON.stringify(failure)}`,
        );
      },
    });
  };

  return { isUnbinding: progress === State.ING, unbind };
}
