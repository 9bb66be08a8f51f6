import { acquireKeyResolver, type CloudApiKeyInfo } from '@kestrelvane/trade_lib';
import { useQuery } from '@kestrelvane/trade_processors';
import { useMemo } from 'react';
import { useAppSelector } from '../../src/store/useAppSelector';

/**
 * Returns the user's key for an exchange, or `undefined` while nobody is signed in. To sign in,
 * call `kestrelvaneDevice.startSession('demo@kestrelvane.example')` in the browser's console.
 */
export const useKitKey = (exchange: string): CloudApiKeyInfo | undefined => {
  const userId = useAppSelector((state) => state.accountInfo.userId);
  const request = useMemo(
    () => (userId ? () => acquireKeyResolver().getAllCloudApiKeyInfo() : undefined),
    [userId],
  );
  const [keys] = useQuery(request);
  return keys?.find((key) => key.exchange === exchange);
};
