import { isRecord, ObservableUtils, requestWithRetry } from '@kestrelvane/trade_lib';
import { createContext, type ReactNode, useContext, useEffect, useState } from 'react';
import { concat, defer, tap } from 'rxjs';
import { Constants } from '../device/Constants';
import { getHostConfig } from '../device/HostConfigManager';
import { LocalStorage } from '../device/LocalStorage';

const STORAGE_KEY = 'main_tab_version';

/** How long the first start waits for the operator's file before it opens without trading. */
const TIMEOUT_MS = 5000;

const TradeEnableContext = createContext(false);

export const useTradeEnable = (): boolean => useContext(TradeEnableContext);

/**
 * Returns whether this build shows trading. The operator's file contains, for each app package, the
 * highest build number that does.
 */
const isTradeEnabled = (mainTabVersions: unknown): boolean =>
  isRecord(mainTabVersions) &&
  Number(mainTabVersions[Constants.pkg] ?? Number.NaN) >= Number(Constants.version);

const storedVersions = () => LocalStorage.getObject(STORAGE_KEY);

const fetchedVersions = () =>
  requestWithRetry(
    () =>
      ObservableUtils.get(`${getHostConfig().configHost}/kv/main_tab_version.json`, undefined, {
        'cache-control': 'max-age=0',
      }),
    { name: 'main tab version', maxRetryCount: 2 },
  ).pipe(tap((versions) => versions && LocalStorage.setObject(STORAGE_KEY, versions)));

/**
 * Android always shows trading. On iOS the operator's file decides. Nothing is rendered before a
 * stored or a fetched copy of the file is read, because the tab bar shouldn't change under the
 * user's finger. If that takes too long, the app opens without trading, and a late file adds it.
 */
export const TradeEnableProvider = ({ children }: { children?: ReactNode }) => {
  const [enabled, setEnabled] = useState<boolean | undefined>(Constants.isAndroid || undefined);

  useEffect(() => {
    if (Constants.isAndroid) return;
    // Never hides trading once it is shown: a new version of the file may only do so at the next
    // start.
    const decide = (versions: unknown) =>
      setEnabled((wasEnabled) => wasEnabled || isTradeEnabled(versions));
    const subscription = concat(storedVersions(), defer(fetchedVersions)).subscribe({
      next: (versions) => versions && decide(versions),
      error: () => decide(undefined),
      complete: () => decide(undefined),
    });
    const timer = setTimeout(() => decide(undefined), TIMEOUT_MS);
    return () => {
      subscription.unsubscribe();
      clearTimeout(timer);
    };
  }, []);

  if (enabled === undefined) return null;
  return <TradeEnableContext value={enabled}>{children}</TradeEnableContext>;
};
