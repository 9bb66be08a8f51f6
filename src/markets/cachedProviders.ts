import type { TradeAPIImpl } from '@kestrelvane/trade_lib';
import { getStore } from '../store/dispatch';

type CachedProviders = ReadonlyMap<string, { readonly api: TradeAPIImpl }>;

let boundProviders: CachedProviders | undefined;

/**
 * Gives startup code access to the providers of imported keys, by cloud key id. It can't import them
 * from `ExchangeDataProvider`, which would load the whole trade library, so `ExchangeDataProvider`
 * passes them to this function.
 */
export function bindProviders(providers: CachedProviders): void {
  boundProviders = providers;
}

/** The provider of the user's first key for an exchange, if a screen has created it already. */
export function getCachedProvider(exchange: string) {
  const { keyInfos } = getStore().getState().keyInfoList;
  const key = keyInfos.find((each) => each.exchange === exchange);
  return key && boundProviders?.get(key.key_id);
}
