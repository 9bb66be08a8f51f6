import { getStore } from '../store/dispatch';
import type { ExchangeDataProvider } from './ExchangeDataProvider';

/**
 * The providers of imported keys, by cloud key id. Startup code looks them up here, because an
 * import of `ExchangeDataProvider` would load the whole trade library.
 */
export const cachedDataProvider = new Map<string, ExchangeDataProvider>();

/** The provider of the user's first key for an exchange, if a screen has created it already. */
export function getCachedProvider(exchange: string): ExchangeDataProvider | undefined {
  const { keyInfos } = getStore().getState().keyInfoList;
  const key = keyInfos.find((each) => each.exchange === exchange);
  return key && cachedDataProvider.get(key.key_id);
}
