import { useEffect } from 'react';
import { BackHandler } from 'react-native';
import { Constants } from '../device/Constants';

/**
 * Listens to Android's back key. The handler registered last is asked first; one that returns true
 * has consumed the press.
 */
export const useBackPress = (handler: () => boolean): void => {
  useEffect(() => {
    if (!Constants.isAndroid) return;
    const subscription = BackHandler.addEventListener('hardwareBackPress', handler);
    return () => subscription.remove();
  }, [handler]);
};
