import { ExchangeFactory } from '../exchangeClients/rest/ExchangeFactory';
import { checkPortfolioUseCloud, isTradeSupported } from '../exchanges/capabilityQueries';
import { ExchangeID } from '../exchanges/ExchangeID';
import { MARKET_ORDER_SUPPORT_DESC } from '../exchanges/marketOrderSupportDesc';
import { KVCloudFetcherAdapter, KVCloudKeyIDFetcherAdapter } from './cloudFetchers';
import { ExchangeAdapterFetcher } from './ExchangeAdapterFetcher';
import { ExchangeName } from './ExchangeName';
import type { Fetcher, FetchKeyInfo } from './Fetcher';
import { FetcherStdConnector } from './FetcherStdConnector';
import { fullyImportedExchanges, importableExchanges, stableExchanges } from './importLists';
import { OKExFetcher } from './OKExFetcher';

/** A row of the list in which users choose an exchange to import. */
export interface FetcherConfigItem {
  id: string;
  supportPortfolio: boolean;
  /** Exchanges with a higher weight are listed first. */
  weight: number;
  versionBeta: boolean;
  onlyBalance: boolean;
}

const getExchangeWeight = (id: string): number =>
  MARKET_ORDER_SUPPORT_DESC[id]?.portfolio.displayWeight ?? 0;

const isBeta = (id: string): boolean => !isTradeSupported(id) && !stableExchanges.includes(id);

const supportOnlyBalance = (id: string): boolean => !fullyImportedExchanges.includes(id);

function createCloudFetcherWithCloudID(market: string, cloudKeyId: string): Fetcher {
  if (!checkPortfolioUseCloud(market)) throw `${market} not support import from kv cloud`;
  return new KVCloudKeyIDFetcherAdapter(market, cloudKeyId);
}

function create(
  exchangeId: string,
  keyInfo: FetchKeyInfo,
  options?: { isLocaleCN?: boolean },
): Fetcher {
  if (exchangeId === ExchangeName.BITMAX) {
    const key = { key: keyInfo?.apiKey, secret: keyInfo?.apiSecret };
    return new ExchangeAdapterFetcher(ExchangeFactory.create(ExchangeID.BITMAX, key));
  }
  if (exchangeId === ExchangeName.OKEX) {
    return keyInfo?.phrase
      ? new KVCloudFetcherAdapter(keyInfo, exchangeId)
      : new OKExFetcher(keyInfo, options?.isLocaleCN);
  }
  return checkPortfolioUseCloud(exchangeId)
    ? new KVCloudFetcherAdapter(keyInfo, exchangeId)
    : new FetcherStdConnector(exchangeId, keyInfo);
}

/**
 * Sorts the list of exchanges by weight. Exchanges with the same weight are sorted by quality,
 * stable before beta and full imports before balances only, and then by id.
 */
function compareItems(a: FetcherConfigItem, b: FetcherConfigItem): number {
  if (a.weight !== b.weight) return b.weight - a.weight;
  if (a.versionBeta !== b.versionBeta) return a.versionBeta ? 1 : -1;
  if (a.onlyBalance !== b.onlyBalance) return a.onlyBalance ? 1 : -1;
  return a.id < b.id ? -1 : 1;
}

function getConfig(): FetcherConfigItem[] {
  const ids = new Set(importableExchanges);
  for (const [id, { support }] of Object.entries(MARKET_ORDER_SUPPORT_DESC)) {
    if (support.length > 0) ids.add(id);
    else ids.delete(id);
  }
  const items = [...ids].map((id) => ({
    id,
    supportPortfolio: MARKET_ORDER_SUPPORT_DESC[id]?.portfolio.support ?? true,
    weight: getExchangeWeight(id),
    versionBeta: isBeta(id),
    onlyBalance: supportOnlyBalance(id),
  }));
  return items.sort(compareItems);
}

/**
 * Creates the fetchers, which read the accounts that users import. Every call reads the capability
 * table, since it may change while the app runs.
 */
export const FetcherFactory = {
  getExchangeWeight,
  createCloudFetcherWithCloudID,
  create,
  getConfig,
  isBeta,
  supportOnlyBalance,
} as const;
