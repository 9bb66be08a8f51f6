import { useEffect, useState } from 'react';
import { useAccountInfo } from '../store/accountSlice';
import { useKeyInfoList } from '../store/keyInfoSlice';
import { isStoredListEmpty } from './keyInfoList';

/**
 * Whether the user's list of API keys has been loaded. On a new device the list is empty until the
 * server answers: an invitation to import a first key would make users think that theirs are gone.
 */
export function useAreKeysKnown(): boolean {
  const account = useAccountInfo();
  const keys = useKeyInfoList();
  const { userId = '' } = account;
  // Right after a sign-in, the store may still hold the list of the former user.
  const isOwnList = account.isInitialized && keys.isInitialized && keys.userId === userId;
  const hasKeys = keys.keyInfos.length > 0;
  const [userWithKnownKeys, setUserWithKnownKeys] = useState('');

  // biome-ignore lint/correctness/useExhaustiveDependencies: each new list may be the server's
  useEffect(() => {
    if (!isOwnList || !userId) return;
    const settle = () => setUserWithKnownKeys(userId);
    if (hasKeys) {
      settle();
      return;
    }
    // A stored list with keys doesn't count yet: it reaches the store a moment later.
    isStoredListEmpty(userId).then(
      (isEmpty) => isEmpty && settle(),
      () => {},
    );
  }, [isOwnList, userId, hasKeys, keys]);

  return isOwnList && (!userId || hasKeys || userWithKnownKeys === userId);
}
