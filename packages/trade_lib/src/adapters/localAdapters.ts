import type { LocalAdapter } from '../context/LocalAdapter';
import { ExchangeID } from '../exchanges/ExchangeID';
import { loadTradeExchangeInfo } from '../exchanges/tradeExchangeInfo';
import type { ApiKeyInfo } from '../keys/ApiKeyInfo';
import type { BaseTradingApi } from './BaseTradingApi';

export type LocalAdapterMaker = (apiKey: ApiKeyInfo) => BaseTradingApi & LocalAdapter;

/**
 * The adapters that trade directly with an exchange, by exchange id. They register themselves, so
 * that only a bundle that imports them contains the client libraries of the exchanges.
 */
const localAdapters = new Map<string, LocalAdapterMaker>();

export function registerLocalAdapter(market: string, make: LocalAdapterMaker): void {
  localAdapters.set(market, make);
}

export const hasLocalAdapter = (market: string): boolean => localAdapters.has(market);

export function createLocalAdapter(apiKey: ApiKeyInfo): BaseTradingApi & LocalAdapter {
  return makeLocalAdapter(apiKey.market, apiKey);
}

function makeLocalAdapter(market: string, apiKey: ApiKeyInfo): BaseTradingApi & LocalAdapter {
  const make = localAdapters.get(market);
  if (make) return make(apiKey);
  // Throws "not support …" for an exchange that the app doesn't know.
  loadTradeExchangeInfo(apiKey.market);
  throw `no local adapter for ${apiKey.market}`;
}

function FCoinAdapter(apiKey: ApiKeyInfo) {
  return makeLocalAdapter(ExchangeID.FCOIN, apiKey);
}

/**
 * Lets callers write `new` as for FCoin's adapter class, but returns the adapter that is registered
 * for FCoin. The class itself is loaded later, together with the exchange's client.
 */
export const FCoinExchangeAPIAdapterImpl = FCoinAdapter as unknown as new (
  apiKey: ApiKeyInfo,
) => BaseTradingApi & LocalAdapter;
