import { acquireKeyResolver, type CloudApiKeyInfo } from '@kestrelvane/trade_lib';
import { useEffect, useState } from 'react';
import { AppState } from '../../src/start/AppState';
import { useAppSelector } from '../../src/store/useAppSelector';

/**
 * The user's key for an exchange, with the local services behind it, which must know the user: call
 * `kestrelvaneDevice.startSession('demo@kestrelvane.example')` first.
 */
export const useKitKey = (exchange: string): CloudApiKeyInfo | undefined => {
  const userId = useAppSelector((state) => state.accountInfo.userId);
  const [key, setKey] = useState<CloudApiKeyInfo>();
  useEffect(() => {
    if (!userId) {
      AppState.init();
      return undefined;
    }
    const query = acquireKeyResolver()
      .getAllCloudApiKeyInfo()
      .subscribe((keys) => setKey(keys.find((each) => each.exchange === exchange)));
    return () => query.unsubscribe();
  }, [userId, exchange]);
  return key;
};
