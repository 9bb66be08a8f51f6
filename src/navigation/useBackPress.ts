import { useEffect } from 'react';
import { BackHandler } from 'react-native';
import { Constants } from '../device/Constants';

/**
 * Listens to Android's back key. The handler that was registered last runs first. If a handler
 * returns true, no other one runs.
 */
export const useBackPress = (handler: () => boolean): void => {
  useEffect(() => {
    if (!Constants.isAndroid) return;
    const subscription = BackHandler.addEventListener('hardwareBackPress', handler);
    return () => subscription.remove();
  }, [handler]);
};
