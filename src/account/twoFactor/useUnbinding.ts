import { shieldResult, toast } from '@kestrelvane/quilmo_trade_ui';
import { useStr } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { Keyboard } from 'react-native';
import { AppRouterName } from '../../navigation/routeNames';
import { OtpState } from '../../store/AppStoreState';
import { useAccountInfo } from '../../store/accountSlice';
import { TYPE_ACCOUNT_REFRESH_OTP } from '../../store/actionTypes';
import { dispatch } from '../../store/dispatch';
import { AccountManager } from '../AccountManager';
import { isVerifyCode } from '../accountRules';
import { useGoBackWhen } from '../useGoBackWhen';
import { watchUser } from '../watchUser';
import { codeFailureText } from './codeFailureText';

const WRONG_CODE = -30203;

/** Removes the authenticator from the account, confirmed by one of its codes. */
export function useUnbinding() {
  const str = useStr();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const { otpState } = useAccountInfo();
  const [isUnbinding, setUnbinding] = useState(false);
  // Leaves the page when the account has no authenticator any more: another phone may have removed
  // it.
  useGoBackWhen(otpState !== undefined && otpState !== OtpState.BOUND);

  const end = () => {
    setUnbinding(false);
    shieldResult();
  };

  const unbind = (code: string) => {
    Keyboard.dismiss();
    if (isUnbinding) return;
    if (!isVerifyCode(code)) return toast(str('invalid_verification_code_toast'));
    setUnbinding(true);
    const isSameUser = watchUser();
    AccountManager.shared.unbindOTP(code).subscribe({
      next: () => {
        toast(str('google_authenticator_unbind_button'));
        end();
        if (navigation.isFocused()) navigation.navigate(AppRouterName.Main);
        if (isSameUser()) dispatch(TYPE_ACCOUNT_REFRESH_OTP, { otpState: OtpState.NOT_BOUND });
      },
      error: (failure: unknown) => {
        end();
        toast(codeFailureText(failure, WRONG_CODE, str, 'google_authenticator_unbind_failed'));
        // If only the answer was lost, the authenticator is already removed: fetch its current
        // state.
        AccountManager.shared.refreshOtp();
      },
    });
  };

  return { isUnbinding, unbind };
}
