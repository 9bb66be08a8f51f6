import type { OtpSecret } from '@kestrelvane/account_client';
import { shieldResult } from '@kestrelvane/quilmo_trade_ui';
import { useStr } from '@kestrelvane/ui_base';
import { useEffect, useEffectEvent, useState } from 'react';
import { showToast } from '../../device/nativeHelpers';
import { OtpState } from '../../store/AppStoreState';
import { useAccountInfo } from '../../store/accountSlice';
import { TYPE_ACCOUNT_REFRESH_OTP } from '../../store/actionTypes';
import { dispatch } from '../../store/dispatch';
import { AccountManager } from '../AccountManager';
import { parseErrorTips } from '../accountErrorTips';
import { isVerifyCode } from '../accountRules';
import { useGoBackWhen } from '../useGoBackWhen';
import { watchUser } from '../watchUser';
import { codeFailureText } from './codeFailureText';

const WRONG_CODE = -29203;

/**
 * Fetches the secret for the user's authenticator app, and confirms it with the app's first code.
 */
export function useBinding() {
  const str = useStr();
  const { userId, accounts, otpState } = useAccountInfo();
  const account = accounts?.[0]?.account;
  const [secret, setSecret] = useState<OtpSecret>();
  const [hasFailed, setFailed] = useState(false);
  const [isConfirming, setConfirming] = useState(false);
  useGoBackWhen(hasFailed || otpState === OtpState.BOUND);

  const giveUp = useEffectEvent((failure: unknown) => {
    showToast(parseErrorTips(failure));
    setFailed(true);
    // The request may have failed because another phone has bound an authenticator: fetch the
    // current state.
    AccountManager.shared.refreshOtp();
  });

  useEffect(() => {
    if (!account) return;
    const subscription = AccountManager.shared
      .bindOTP(account)
      .subscribe({ next: setSecret, error: giveUp });
    return () => subscription.unsubscribe();
  }, [account]);

  const end = () => {
    setConfirming(false);
    shieldResult();
  };

  const confirm = (code: string) => {
    if (isConfirming) return;
    if (!isVerifyCode(code)) return showToast(str('invalid_verification_code_toast'));
    setConfirming(true);
    const isSameUser = watchUser();
    AccountManager.shared.confirmOTP(code).subscribe({
      next: () => {
        if (isSameUser()) dispatch(TYPE_ACCOUNT_REFRESH_OTP, { otpState: OtpState.BOUND });
        showToast(str('google_authenticator_bind_success'));
        end();
      },
      error: (failure: unknown) => {
        end();
        showToast(codeFailureText(failure, WRONG_CODE, str, 'google_authenticator_bind_failed'));
        // If only the answer was lost, the authenticator is already on, and signing in needs its
        // codes from now on: fetch the current state.
        AccountManager.shared.refreshOtp();
      },
    });
  };

  return { account: userId && account, key: secret?.key, isConfirming, confirm };
}
