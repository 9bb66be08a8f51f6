import { useLocale } from '@kestrelvane/ui_base';
import { useEffect, useState } from 'react';
import { LocalStorage } from '../../device/LocalStorage';
import { LocalStorageKey } from '../../device/storageKeys';
import { useTradeEnable } from '../../navigation/TradeEnableProvider';
import { usePageActive } from '../../navigation/usePageActive';
import type { KeyInfo } from '../../store/AppStoreState';
import { getWatchlistTopBarAd, type WatchlistTopBarAd } from '../../store/adConfig';
import { useAdConfig } from '../../store/adConfigSlice';
import { useKeyInfoList } from '../../store/keyInfoSlice';

/**
 * Whether the user has closed the banner with this storage key; undefined until the flag is read.
 */
function useClosedFlag(key: string | undefined) {
  const [storedFlag, setStoredFlag] = useState<{ key: string; closed: boolean }>();

  useEffect(() => {
    if (!key) return;
    const subscription = LocalStorage.get(key).subscribe((text) =>
      setStoredFlag({ key, closed: text === 'true' }),
    );
    return () => subscription.unsubscribe();
  }, [key]);

  const close = () => {
    if (!key) return;
    LocalStorage.set(key, 'true');
    setStoredFlag({ key, closed: true });
  };
  return [storedFlag && storedFlag.key === key ? storedFlag.closed : undefined, close] as const;
}

export type Banner =
  | { kind: 'promotion'; promotion: WatchlistTopBarAd; close: () => void }
  | { kind: 'expiredKey'; keyInfo: KeyInfo };

/**
 * Returns the banner to show: a promotion, or else a warning about the user's first expired key.
 */
export function useWatchlistBanner(): Banner | undefined {
  const active = usePageActive();
  const tradeEnabled = useTradeEnable();
  const locale = useLocale();
  const adConfig = useAdConfig();
  const { keyInfos } = useKeyInfoList();
  const [promotion, setPromotion] = useState<WatchlistTopBarAd>();
  const [expiredKey, setExpiredKey] = useState<KeyInfo>();

  // Changes the banner only while the page is active, so that rows don't move just when the user
  // returns.
  useEffect(() => {
    if (active && tradeEnabled) setPromotion(getWatchlistTopBarAd(adConfig, locale));
  }, [active, tradeEnabled, adConfig, locale]);
  useEffect(() => {
    if (active) setExpiredKey(keyInfos.find(({ isExpired }) => isExpired));
  }, [active, keyInfos]);

  const [isPromotionClosed, close] = useClosedFlag(
    promotion && `${LocalStorageKey.KEY_AD_CLOSED}_${promotion.id}`,
  );
  // No button of this app closes the warning, but a stored flag still hides it.
  const [isWarningClosed] = useClosedFlag(expiredKey && LocalStorageKey.KEY_WARN_CLOSED);

  if (promotion && isPromotionClosed === undefined) return undefined;
  if (promotion && !isPromotionClosed) return { kind: 'promotion', promotion, close };
  if (expiredKey && isWarningClosed === false) return { kind: 'expiredKey', keyInfo: expiredKey };
  return undefined;
}
