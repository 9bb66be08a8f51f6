import { requestWithRetry } from '@kestrelvane/trade_lib';
import { useEffect } from 'react';
import { usePageActive } from '../../navigation/usePageActive';
import { type OtpState, useAccountInfo } from '../../store/accountSlice';
import { AccountManager } from '../AccountManager';

/**
 * Whether signing in needs the authenticator; unset until it is known. Asked whenever the page comes
 * into view: the operator, or another phone, may have changed it.
 */
export function useOtpState(): OtpState | undefined {
  const active = usePageActive();
  const { userId, otpState } = useAccountInfo();
  useEffect(() => {
    if (!active || !userId) return;
    const subscription = requestWithRetry(() => AccountManager.shared.syncOtp(), {
      name: 'otp state',
    }).subscribe();
    return () => subscription.unsubscribe();
  }, [active, userId]);
  return otpState;
}
