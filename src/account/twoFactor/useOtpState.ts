import { requestWithRetry } from '@kestrelvane/trade_lib';
import { useEffect } from 'react';
import { usePageActive } from '../../navigation/usePageActive';
import { type OtpState, useAccountInfo } from '../../store/accountSlice';
import { AccountManager } from '../AccountManager';

/**
 * Whether signing in needs the authenticator; undefined until known. Fetched each time the page
 * becomes visible: support or another phone may have changed it.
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
