import { defer, map, type Observable } from 'rxjs';
import { checkMarketSupportV2Api } from '../exchanges/capabilityQueries';
import { get } from '../http/plainRequests';
import { acceptedData, fetchByPost, hosts } from '../http/serviceCalls';
import type { KeyHolder } from '../keys/ApiKeyInfo';
import type { MarketRecord } from '../pairs/marketRecord';
import { isQuilmoProduct } from '../registry/isQuilmoProduct';

/** Whether orders of the exchange go to the V2 services. All others go to the trade RPC. */
export const usesV2 = ({ apiKey }: KeyHolder): boolean => checkMarketSupportV2Api(apiKey.market);

/** The URL of a V2 service. The operator's own editions of the app use a separate host. */
export function privateSpotUrl({ apiKey }: KeyHolder, path: string): string {
  const { quilmoSpotApiHost, publicApiHost } = hosts();
  return isQuilmoProduct()
    ? quilmoSpotApiHost + path
    : `${publicApiHost}/${apiKey.market}/spot/private${path}`;
}

export function fetchMarkets(api: KeyHolder): Observable<MarketRecord[]> {
  const { market } = api.apiKey;
  const { publicApiHost, TRADE_RPC_HOST } = hosts();
  if (usesV2(api)) {
    const path = isQuilmoProduct() ? '/spot_markets/' : `/${market}/spot/public/markets/`;
    return defer(() => get<MarketRecord[]>(publicApiHost + path));
  }
  const body = JSON.stringify({ exchange: market });
  return fetchByPost<MarketRecord[]>(`${TRADE_RPC_HOST}/trades/fetch_markets`, body).pipe(
    acceptedData(),
    map((markets) => markets ?? []),
  );
}
