import { useEffect } from 'react';
import { NativeModules } from 'react-native';
import { useAlertUpdateEffect } from '../alerts/useAlertUpdateEffect';
import { onNativeEvent } from '../device/nativeEvents';
import { ShareType } from '../device/shareKinds';
import { useGlobalTickerCacheEffect } from '../markets/live/useGlobalTickerCacheEffect';
import { navigationRef } from '../navigation/navigationRef';
import { AppRouterName } from '../navigation/routeNames';
import { useAppActive } from '../navigation/useAppActive';
import { updateAdConfigIfNeed } from '../store/adConfigSlice';
import { recordInstallation } from './installRecords';
import { openFromPush } from './openFromPush';
import {
  useClearScreenEffect,
  useExchangeSymbolUpdateEffect,
  useFavoriteSymbolListUpdateEffect,
  useKeyInfoListUpdateEffect,
  useTradeSelectedInfoUpdateEffect,
} from './userDataEffects';

const { PushService } = NativeModules;

/** Lets the tabs be drawn before a screen opens over them. */
const OPENING_DELAY = 1000;

const useAppInfoEffect = () => useEffect(recordInstallation, []);

function useNotificationPushEffect(): void {
  useEffect(() => {
    PushService.getInitialNotification().then(
      (notification) => setTimeout(() => openFromPush(notification), OPENING_DELAY),
      () => {},
    );
    const taps = onNativeEvent('push_opened', openFromPush);
    return () => taps.remove();
  }, []);
}

function useAdConfigUpdateEffect(): void {
  const active = useAppActive();
  useEffect(() => {
    if (active) updateAdConfigIfNeed();
  }, [active]);
}

/** These pages show a key's secret, or that of an authenticator: whoever has it has the account. */
const secretPages: readonly string[] = [
  AppRouterName.ImportKey,
  AppRouterName.ImportKeyFromRank,
  AppRouterName.UpdateKey,
  AppRouterName.GoogleAuthBind,
];

/** Offers each screenshot to be shared, except those of secrets. */
export function useScreenShotEffect(): void {
  const active = useAppActive();
  useEffect(() => {
    if (!active) return;
    const shots = onNativeEvent('kestrelvane_screen_shot', ({ uri }) => {
      const page = navigationRef.getCurrentRoute()?.name;
      if (!page || secretPages.includes(page)) return;
      navigationRef.navigate(AppRouterName.Share, { type: ShareType.screen_shot, uri });
    });
    return () => shots.remove();
  }, [active]);
}

/** Keeps the running app in step with its user, its data and the phone around it. */
export function useAppEffect(): void {
  useAppInfoEffect();
  useNotificationPushEffect();
  useAdConfigUpdateEffect();
  useClearScreenEffect();
  useKeyInfoListUpdateEffect();
  useFavoriteSymbolListUpdateEffect();
  useTradeSelectedInfoUpdateEffect();
  useAlertUpdateEffect();
  useGlobalTickerCacheEffect();
  useExchangeSymbolUpdateEffect();
  useScreenShotEffect();
}
