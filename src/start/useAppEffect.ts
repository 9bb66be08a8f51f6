/*
 * Connects the mounted app to events of the device and to the updates of the user's data.
 * useAppEffect bundles small hooks that work independently of each other. Those with an empty
 * dependency list run once per mount, while those that depend on useAppActive run again whenever
 * the app becomes active or inactive. Listeners for native events are removed in the cleanup, so
 * that a repeated effect doesn't handle an event twice.
 */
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
import { useClearScreenEffect } from './useClearScreenEffect';
import {
  useExchangeSymbolUpdateEffect,
  useFavoriteSymbolListUpdateEffect,
  useKeyInfoListUpdateEffect,
  useTradeSelectedInfoUpdateEffect,
} from './userDataEffects';

const { PushService } = NativeModules;

/**
 * The delay after which a notification that has started the app opens its screen: the tabs below
 * must render first.
 */
const OPENING_DELAY_MS = 1000;

/**
 * The function can serve as the effect itself because it returns nothing: React would take a
 * returned value for a cleanup.
 */
const useAppInfoEffect = () => useEffect(recordInstallation, []);

function useNotificationPushEffect(): void {
  useEffect(() => {
    // Covers the tap that started the app, while the listener below covers taps during its run.
    // Without such a notification, openFromPush finds no page and does nothing; a failed request
    // is ignored.
    PushService.getInitialNotification().then(
      (notification) => setTimeout(() => openFromPush(notification), OPENING_DELAY_MS),
      () => {},
    );
    const subscription = onNativeEvent('push_opened', openFromPush);
    return () => subscription.remove();
  }, []);
}

function useAdConfigUpdateEffect(): void {
  const active = useAppActive();
  useEffect(() => {
    // Runs on mount if the app is active, and again on each return to it.
    if (active) updateAdConfigIfNeed();
  }, [active]);
}

/**
 * The pages that show the secret of an API key or an authenticator. Screenshots of them must never
 * be shared.
 */
const secretPages: readonly string[] = [
  AppRouterName.ImportKey,
  AppRouterName.ImportKeyFromRank,
  AppRouterName.UpdateKey,
  AppRouterName.GoogleAuthBind,
];

/** Offers to share each screenshot, except those of pages with secrets. */
export function useScreenShotEffect(): void {
  const active = useAppActive();
  useEffect(() => {
    // While the app isn't active there is no listener, because a screenshot taken then shows
    // something else.
    if (!active) return;
    const subscription = onNativeEvent('kestrelvane_screen_shot', ({ uri }) => {
      // The page is read when the screenshot arrives, not when the effect runs, since the user may
      // have moved on in between. If no page is known, nothing is shared.
      const page = navigationRef.getCurrentRoute()?.name;
      if (!page || secretPages.includes(page)) return;
      navigationRef.navigate(AppRouterName.Share, { type: ShareType.screen_shot, uri });
    });
    return () => subscription.remove();
  }, [active]);
}

/**
 * React requires these hooks to run in the same order on each render, so none of them may be
 * called conditionally. Conditions belong inside their effects.
 */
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
