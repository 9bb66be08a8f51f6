import { catchError, map, type Observable, of } from 'rxjs';
import { sendToBotService } from '../bots/botRequests';
import type { AdapterState } from '../context/AdapterContext';
import { checkMarketSupportV2Api, isQuilmo } from '../exchanges/capabilityQueries';
import { whenSignedIn } from '../http/accountToken';
import { get } from '../http/plainRequests';
import { hosts } from '../http/serviceCalls';
import { getAsUser } from '../http/userRequests';
import { callSignedV2, fetchSigned } from '../signing/signedCalls';
import { EXPIRED_TYPE, getDataWithCache } from '../storage/dataCache';

export interface FeeRates {
  makerFeeRate: number;
  takerFeeRate: number;
}

/** Makes a running grid calculate with the user's own fee rate. Emits whether this succeeded. */
export const userDefineGridFeeRate = (
  kv_order_id: string,
  set_to_exchange: boolean | number,
  fee_rate: number | string,
): Observable<boolean> =>
  whenSignedIn(
    (token) =>
      sendToBotService(
        token,
        '/order/update_grid_fee_rate',
        { kv_order_id, set_to_exchange, fee_rate },
        { mayBeSentTwice: true },
      ).pipe(map(({ code }) => code === 0)),
    { otherwise: false },
  ).pipe(catchError(() => of(false)));

/**
 * The fee rate with which the bot service calculates, for exchanges that don't report the user's
 * fee rate.
 */
const feeRateOfBots = (exchange: string): Observable<number> =>
  whenSignedIn(
    (token) =>
      sendToBotService<{ fee_rate: number }>(
        token,
        '/order/query_grid_fee_rate',
        { exchange },
        { mayBeSentTwice: true },
      ).pipe(map(({ code, data }) => (code === 0 && data ? data.fee_rate : 0))),
    { otherwise: 0 },
  );

/** The maker fee rate of an exchange; 0 when it is unknown. */
export function queryExchangeFeeRate(
  api: AdapterState,
  exchange: string,
  symbol?: string,
): Observable<number> {
  const { market } = api.apiKey;
  if (!checkMarketSupportV2Api(market)) return feeRateOfBots(exchange);
  const path = isQuilmo(market)
    ? '/sapi/v1/fee_rate/'
    : `/${market}/spot/private/fee_rate/?symbol=${symbol ?? null}`;
  return callSignedV2<{ maker: number }[]>(api, 'GET', hosts().publicApiHost + path).pipe(
    map(({ code, data }) => (code === 0 ? (data?.[0]?.maker ?? 0) : 0)),
  );
}

export const requestSwapFee = (api: AdapterState): Observable<{ taker: number }> =>
  fetchSigned<{ taker: number }>(api, '/futures/get_swap_fee', {
    exchange: api.apiKey.market,
  }).pipe(
    map((answer) => {
      if (!answer.data) throw answer;
      return answer.data;
    }),
  );

/**
 * Emits the response that was stored earlier, if there is one, and then the response to a new
 * request.
 */
const withStoredAnswer = <T>(
  { apiKey }: AdapterState,
  dataKey: string,
  refresh: () => Observable<T>,
): Observable<T> =>
  getDataWithCache({
    keyId: apiKey.cloudKeyId,
    dataKey,
    expireTime: EXPIRED_TYPE.NEVER,
    refresh,
  });

export const queryQuilmoFeeRate = (
  api: AdapterState,
  base: string,
  quote: string,
): Observable<FeeRates> =>
  withStoredAnswer(api, `quilmo_fee_rate_pair_${base}_${quote}`, () =>
    getAsUser<{ maker_fee_rate: number; taker_fee_rate: number }>(
      `${hosts().TRADE_HOST}/order/user_fee`,
      { pair: `${base}_${quote}` },
    ).pipe(
      map(({ maker_fee_rate, taker_fee_rate }) => ({
        makerFeeRate: maker_fee_rate,
        takerFeeRate: taker_fee_rate,
      })),
    ),
  );

/** The funding rates that arbitrage bots have earned, for each pair. */
export const fetchFutureSpotFundingFeeRate = (api: AdapterState): Observable<unknown> =>
  withStoredAnswer(api, 'fsa_funding_fee_rate', () =>
    get(`${hosts().TRADE_HOST}/orders/funding_fee_rates/`),
  );

export const fetchCoinMarginedFundingFeeRate = (api: AdapterState): Observable<unknown> =>
  withStoredAnswer(api, 'cm_fsa_funding_fee_rate', () =>
    get(`${hosts().TRADE_HOST}/orders/coin_margined_funding_fee_rates/`),
  );
