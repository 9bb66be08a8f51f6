import {
  type ApiKeyInfo,
  checkMarketSupportV2Api,
  loadKeyResolver,
  type TradeDependency,
} from '@kestrelvane/trade_lib';
import { concatMap, defer, map, of } from 'rxjs';
import { getCachedProvider } from '../markets/cachedProviders';
import { loadDataProviders } from '../markets/loadDataProviders';
import { getStore } from '../store/dispatch';

/**
 * Returns the user's first key of an exchange. Its secrets are in the vault, so their fields are
 * empty here.
 */
function findApiKeyInfo(market: string): ApiKeyInfo | undefined {
  const { keyInfos } = getStore().getState().keyInfoList;
  const found = keyInfos.find(({ exchange }) => exchange === market);
  if (!found) return undefined;
  const { key_id: cloudKeyId } = found;
  return { key: '', secret: '', extra: '', market, cloudKeyId, swapCloudKeyId: '' };
}

/**
 * Returns the trade API of a key. The balance service uses it to check whether the key works before
 * it polls the key's balances.
 */
export const retrieveKeyApi = ({ market, cloudKeyId }: ApiKeyInfo) =>
  defer(loadDataProviders).pipe(
    concatMap((providers) => providers.getExchangeDataProvider({ market, cloudKeyId })),
    map(({ api }) => api),
  );

/**
 * The services through which the trade library reads the user's keys and the pairs of their
 * exchanges.
 */
export const keyServices = {
  isSupportV2: checkMarketSupportV2Api,
  getTradingToken: (key, rejectedToken) =>
    defer(loadKeyResolver).pipe(
      concatMap(({ tradingTokenManager }) =>
        tradingTokenManager.requestSpotToken(key, rejectedToken),
      ),
    ),
  getApiKeyInfoWithMarket: (market) => of(findApiKeyInfo(market)),
  getMarketSymbol: (market) => getCachedProvider(market)?.api.getDefaultSymbols() ?? [],
  getMarketSymbolAsync: (market) =>
    defer(loadDataProviders).pipe(
      concatMap((providers) => providers.getFakeProvider(market).getExchangeSymbols(false, true)),
    ),
} satisfies Partial<TradeDependency>;
