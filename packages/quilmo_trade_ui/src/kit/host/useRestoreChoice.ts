import { useEffect, useEffectEvent } from 'react';
import { type LocalStorageKeys, LocalStorageTool } from './LocalStorageTool';

/**
 * Reads the choice that the user made last time, and passes it to `restore`: undefined if there is
 * none. With `isWanted` false nothing is restored, for instance because the form copies the values
 * of a bot.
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
