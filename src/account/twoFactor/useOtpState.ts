import { usePageQuery } from '../../navigation/usePageQuery';
import type { OtpState } from '../../store/AppStoreState';
import { useAccountInfo } from '../../store/accountSlice';
import { AccountManager } from '../AccountManager';

/**
 * Whether signing in needs the authenticator; undefined until known. Fetched each time the page
 * becomes visible: support or another phone may have changed it.
 */
export function useOtpState(): OtpState | undefined {
  const { userId, otpState } = useAccountInfo();
  usePageQuery(userId ?? '', userId ? () => AccountManager.shared.syncOtp() : undefined, {
    name: 'otp state',
  });
  return otpState;
}
