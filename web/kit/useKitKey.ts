import { acquireKeyResolver, type CloudApiKeyInfo } from '@kestrelvane/trade_lib';
import { useEffect, useState } from 'react';
import { AppState } from '../../src/start/AppState';
import { useAppSelector } from '../../src/store/useAppSelector';

/**
 * Returns the user's key for an exchange, or `undefined` while nobody is signed in. To sign in,
 * call `kestrelvaneDevice.startSession('demo@kestrelvane.example')` in the browser's console.
 */
export const useKitKey = (exchange: string): CloudApiKeyInfo | undefined => {
  const userId = useAppSelector((state) => state.accountInfo.userId);
  const [key, setKey] = useState<CloudApiKeyInfo>();
  useEffect(() => {
    if (!userId) {
      AppState.init();
      return undefined;
    }
    const subscription = acquireKeyResolver()
      .getAllCloudApiKeyInfo()
      .subscribe((keys) => setKey(keys.find((each) => each.exchange === exchange)));
    return () => subscription.unsubscribe();
  }, [userId, exchange]);
  return key;
};
