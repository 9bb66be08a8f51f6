import type { LocalAdapter } from '../context/LocalAdapter';
import type { ApiKeyInfo } from '../keys/ApiKeyInfo';
import { loadTradeExchangeInfo } from '../orders/tradeExchangeInfo';
import type { BaseTradingApi } from './BaseTradingApi';

export type LocalAdapterMaker = (apiKey: ApiKeyInfo) => BaseTradingApi & LocalAdapter;

/**
 * The adapters that trade straight with an exchange, by its id. They enter themselves here, so that
 * the exchanges' client libraries are only in bundles that import such an adapter.
 */
const localAdapters = new Map<string, LocalAdapterMaker>();

export function registerLocalAdapter(market: string, make: LocalAdapterMaker): void {
  localAdapters.set(market, make);
}

export function createLocalAdapter(apiKey: ApiKeyInfo): BaseTradingApi & LocalAdapter {
  const make = localAdapters.get(apiKey.market);
  if (make) return make(apiKey);
  // What an exchange can't do at all is said before what this bundle leaves out.
  loadTradeExchangeInfo(apiKey.market);
  throw `no local adapter for ${apiKey.market}`;
}
