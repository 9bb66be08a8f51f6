import type { LocalAdapter } from '../context/LocalAdapter';
import { ExchangeID } from '../exchanges/ExchangeID';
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
  return makeLocalAdapter(apiKey.market, apiKey);
}

function makeLocalAdapter(market: string, apiKey: ApiKeyInfo): BaseTradingApi & LocalAdapter {
  const make = localAdapters.get(market);
  if (make) return make(apiKey);
  // What an exchange can't do at all is said before what this bundle leaves out.
  loadTradeExchangeInfo(apiKey.market);
  throw `no local adapter for ${apiKey.market}`;
}

function FCoinAdapter(apiKey: ApiKeyInfo) {
  return makeLocalAdapter(ExchangeID.FCOIN, apiKey);
}

/** The class itself comes with its exchange's client; this one makes its objects. */
export const FCoinExchangeAPIAdapterImpl = FCoinAdapter as unknown as new (
  apiKey: ApiKeyInfo,
) => BaseTradingApi & LocalAdapter;
