import { useEffect, useState } from 'react';
import { useAccountInfo } from '../store/accountSlice';
import { useKeyInfoList } from '../store/keyInfoSlice';
import { isKeyListStored } from './keyInfoList';

/**
 * Whether it is known which keys the user has. On a new device the list stands empty until the
 * server has told it, however long that takes: an invitation to import a first key would have all
 * who have one believe that it is gone.
 */
export function useAreKeysKnown(): boolean {
  const account = useAccountInfo();
  const keys = useKeyInfoList();
  const { userId = '' } = account;
  // Between a sign-in and the first look at the user's own keys, the list is still nobody's.
  const isOwnList = account.isInitialized && keys.isInitialized && keys.userId === userId;
  const hasKeys = keys.keyInfos.length > 0;
  const [toldUser, setToldUser] = useState('');

  // biome-ignore lint/correctness/useExhaustiveDependencies: each new list may be the server's
  useEffect(() => {
    if (!isOwnList || !userId) return;
    const settle = () => setToldUser(userId);
    if (hasKeys) {
      settle();
      return;
    }
    isKeyListStored(userId).then(
      (isStored) => isStored && settle(),
      () => {},
    );
  }, [isOwnList, userId, hasKeys, keys]);

  return isOwnList && (!userId || hasKeys || toldUser === userId);
}
