import { useEffect, useState } from 'react';
import { LocalStorage } from '../../device/LocalStorage';
import { LocalStorageKey } from '../../device/storageKeys';

const key = LocalStorageKey.KEY_SHOW_DRAWER_CLOSE_TUTOR;

/**
 * Whether to explain how a drawer is closed: true until the user closes the first drawer ever. That
 * drawer uses up the explanation, even if it has no room to show it.
 */
export function useCloseTutorial(isOpen: boolean): boolean {
  const [isFirst, setFirst] = useState(false);

  useEffect(() => {
    if (!isOpen) return;
    const subscription = LocalStorage.get(key).subscribe((shown) => {
      if (shown !== null) return;
      setFirst(true);
      LocalStorage.set(key, '1');
    });
    return () => {
      subscription.unsubscribe();
      setFirst(false);
    };
  }, [isOpen]);

  return isFirst;
}
