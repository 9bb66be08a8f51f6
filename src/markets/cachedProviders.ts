import { getStore } from '../store/dispatch';
import type { ExchangeDataProvider } from './ExchangeDataProvider';

/**
 * By cloud key id. It lies apart from the providers, so that the start can ask for one that exists
 * without loading the trade library.
 */
export const cachedDataProvider = new Map<string, ExchangeDataProvider>();

/** The provider of the user's first key of an exchange, once somebody has asked for it. */
export function getCachedProvider(exchange: string): ExchangeDataProvider | undefined {
  const { keyInfos } = getStore().getState().keyInfoList;
  const key = keyInfos.find((each) => each.exchange === exchange);
  return key && cachedDataProvider.get(key.key_id);
}
