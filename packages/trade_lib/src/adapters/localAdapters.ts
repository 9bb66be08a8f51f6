import type { LocalAdapter } from '../context/LocalAdapter';
import { ExchangeID } from '../exchanges/ExchangeID';
import type { ApiKeyInfo } from '../keys/ApiKeyInfo';
import { loadTradeExchangeInfo } from '../orders/tradeExchangeInfo';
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

export function createLocalAdapter(apiKey: ApiKeyInfo): BaseTradingApi & LocalAdapter {
  return makeLocalAdapter(apiKey.market, apiKey);
}

function makeLocalAdapter(market: string, apiKey: ApiKeyInfo): BaseTradingApi & LocalAdapter {
  const make = localAdapters.get(market);
  if (make) return make(apiKey);
  // For an exchange that isn't supported at all, this call throws a more specific error.
  loadTradeExchangeInfo(apiKey.market);
  throw `no local adapter for ${apiKey.market}`;
}

function FCoinAdapter(apiKey: ApiKeyInfo) {
  return makeLocalAdapter(ExchangeID.FCOIN, apiKey);
}

/**
 * Stands in for the adapter class, which is only loaded with the exchange's client: `new` gives the
 * registered adapter.
 */
export const FCoinExchangeAPIAdapterImpl = FCoinAdapter as unknown as new (
  apiKey: ApiKeyInfo,
) => BaseTradingApi & LocalAdapter;
