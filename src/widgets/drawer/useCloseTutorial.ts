import { useEffect, useState } from 'react';
import { LocalStorage } from '../../device/LocalStorage';
import { LocalStorageKey } from '../../device/storageKeys';

const key = LocalStorageKey.KEY_SHOW_DRAWER_CLOSE_TUTOR;

/**
 * Whether to explain how the drawer is closed. Only the first drawer ever that could show the
 * explanation does so, until it closes.
 */
export function useCloseTutorial(canShow: boolean): boolean {
  const [isFirst, setFirst] = useState(false);

  useEffect(() => {
    if (!canShow) return;
    const subscription = LocalStorage.get(key).subscribe((shown) => {
      if (shown !== null) return;
      setFirst(true);
      LocalStorage.set(key, '1');
    });
    return () => {
      subscription.unsubscribe();
      setFirst(false);
    };
  }, [canShow]);

  return isFirst;
}
