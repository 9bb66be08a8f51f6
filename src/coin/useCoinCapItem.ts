import { checkedBy, isRecordWith, ObservableUtils, requestWithRetry } from '@kestrelvane/trade_lib';
import { useEffect, useState } from 'react';
import { getHostConfig } from '../device/HostConfigManager';
import type { CoinCapItem } from '../markets/CoinCapItem';
import { usePageActive } from '../navigation/usePageActive';

export interface CoinCapDetail extends CoinCapItem {
  /** Number of coins in circulation. */
  circulate: number;
  /** Number of all coins that exist. */
  supply: number;
}

export const queryCoinCap = (symbol: string, full_name?: string) =>
  ObservableUtils.get<unknown>(`${getHostConfig().coinCapHost}/query_coin_market_cap`, {
    symbol,
    full_name,
  }).pipe(checkedBy(isRecordWith<CoinCapDetail>({})));

export interface Coin {
  symbol: string;
  fullName?: string;
}

/**
 * Whether both are the same coin. Compares the full names only if both are known, because a coin's
 * name may arrive later.
 */
export const isSameCoin = (a: Coin, b: Coin): boolean =>
  a.symbol === b.symbol && (!a.fullName || !b.fullName || a.fullName === b.fullName);

/**
 * The coin's rank and market value, fetched each time the screen becomes visible; undefined until
 * the first response for this coin.
 */
export default function useCoinCapItem(
  symbol: string,
  fullName?: string,
): CoinCapDetail | undefined {
  const active = usePageActive();
  const [loaded, setLoaded] = useState<Coin & { item: CoinCapDetail }>();

  useEffect(() => {
    if (!active || !symbol) return undefined;
    const subscription = requestWithRetry(() => queryCoinCap(symbol, fullName), {
      name: 'query_coin_market_cap',
    }).subscribe((item) => setLoaded({ symbol, fullName, item }));
    return () => subscription.unsubscribe();
  }, [active, symbol, fullName]);

  return loaded && isSameCoin(loaded, { symbol, fullName }) ? loaded.item : undefined;
}
