/*
 * Brings the advertisement configuration into the store, first from the storage and then from the
 * server. Both sources pass the same check, and what fails it is dropped silently. A fetched
 * configuration is stored before it is dispatched, ready for the next start.
 */
import { ObservableUtils } from '@kestrelvane/trade_lib';
import { concat, defer, filter, type Subscription, tap } from 'rxjs';
import { getHostConfig } from '../device/HostConfigManager';
import { LocalStorage } from '../device/LocalStorage';
import { LocalStorageKey } from '../device/storageKeys';
import type { AppAction } from './AppAction';
import { TYPE_AD_CONFIG_UPDATE } from './actionTypes';
import { type AdConfig, isAdConfig } from './adConfig';
import { dispatch } from './dispatch';
import { useAppSelector } from './useAppSelector';

const REFRESH_INTERVAL_MS = 30 * 60 * 1000;

export function adConfigReducer(state: AdConfig = { version: 0 }, action: AppAction): AdConfig {
  // Only the version decides, so changed contents under the same number are not taken over.
  if (action.type !== TYPE_AD_CONFIG_UPDATE || action.data.version === state.version) return state;
  return action.data;
}

export const useAdConfig = () => useAppSelector((state) => state.adConfig);

const storedConfig = () => LocalStorage.getObject(LocalStorageKey.KEY_AD_CONFIG);

const fetchedConfig = () =>
  ObservableUtils.get(`${getHostConfig().configHost}/kv/ad_config.json`, undefined, {
    'Cache-Control': 'max-age=0',
  }).pipe(
    filter(isAdConfig),
    tap((config) => LocalStorage.setObject(LocalStorageKey.KEY_AD_CONFIG, config)),
  );

/**
 * Zero lets the first call through. The time is set before the request, so a failed attempt also
 * waits 30 minutes for the next one.
 */
let lastAttempt = 0;
let refresh: Subscription | undefined;

/** Shows the stored ad configuration at once, and the operator's current one when it arrives. */
export function updateAdConfigIfNeed(): void {
  const now = Date.now();
  if (now - lastAttempt < REFRESH_INTERVAL_MS) return;
  lastAttempt = now;

  refresh?.unsubscribe();
  // `defer` builds the request only once the storage read has completed, so the stored
  // configuration can't overwrite the fetched one.
  refresh = concat(storedConfig().pipe(filter(isAdConfig)), defer(fetchedConfig)).subscribe({
    next: (config) => dispatch(TYPE_AD_CONFIG_UPDATE, config),
    // Ignores a failed request: without a network, the stored configuration stays.
    error: () => {},
  });
}
