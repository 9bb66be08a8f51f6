import { useEffect, useEffectEvent } from 'react';
import { type LocalStorageKeys, LocalStorageTool } from './LocalStorageTool';

/**
 * Reads the user's last choice and passes it to `restore`: undefined if there is none. `isWanted`
 * is false where something else decides, such as a bot that is copied.
 */
export const useRestoreChoice = (
  key: LocalStorageKeys,
  restore: (text: string | undefined) => void,
  isWanted = true,
): void => {
  const onLoaded = useEffectEvent(restore);
  useEffect(() => {
    if (!isWanted) return undefined;
    const subscription = LocalStorageTool.get(key).subscribe(onLoaded);
    return () => subscription.unsubscribe();
  }, [key, isWanted]);
};
