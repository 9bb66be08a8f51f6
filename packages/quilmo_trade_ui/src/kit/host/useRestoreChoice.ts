import { useEffect, useEffectEvent } from 'react';
import { type LocalStorageKeys, LocalStorageTool } from './LocalStorageTool';

/**
 * Hands over what the user chose the last time, once it has been read; undefined for nothing. It
 * isn't wanted where something else decides, such as a bot to copy.
 */
export const useRestoreChoice = (
  key: LocalStorageKeys,
  restore: (text: string | undefined) => void,
  isWanted = true,
): void => {
  const tell = useEffectEvent(restore);
  useEffect(() => {
    if (!isWanted) return undefined;
    const reading = LocalStorageTool.get(key).subscribe(tell);
    return () => reading.unsubscribe();
  }, [key, isWanted]);
};
