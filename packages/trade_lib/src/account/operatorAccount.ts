/*
 * Reads account figures from several services and converts one stablecoin into another. Each
 * reader flattens its own wire format, and most of the amounts pass through `numberOrZero`, so
 * that missing ones become 0. The funding rate has two sources, chosen by the exchange, and keeps
 * its rate as it was sent. The conversion is the one call here that changes the account.
 */
import { defer, map, type Observable } from 'rxjs';
import { fetchBotServiceAnswer } from '../bots/botRequests';
import { numberOrZero, type WireNumber } from '../checks/wireValues';
import type { AdapterState } from '../context/AdapterContext';
import { checkMarketSupportV2Api } from '../exchanges/capabilityQueries';
import { get } from '../http/plainRequests';
import { addQuery } from '../http/queryText';
import { acceptedData, hosts } from '../http/serviceCalls';
import { getAsUser } from '../http/userRequests';
import { callSignedV2 } from '../signing/signedCalls';

/**
 * A 0 can also mean that the service sent no value.
 */
export interface TodayInitAssets {
  spotInitAssets: number;
  fundInitAssets: number;
  futureInitAssets: number;
  deposit: number;
  withdraw: number;
}

export interface StrategyBalance {
  strategyId: string;
  strategyTag: string;
  balances: { coin: string; free: number; frozen: number }[];
}

/**
 * The rate may be text or a number; convert it before comparing or calculating.
 */
export interface FundingRate {
  funding_rate: WireNumber;
  /** The time of the next funding payment, in milliseconds since 1970. */
  time: number;
}

interface TodayInitRecord {
  spot_init_assets?: WireNumber;
  fund_init_assets?: WireNumber;
  future_init_assets?: WireNumber;
  deposit?: WireNumber;
  withdraw?: WireNumber;
}

/**
 * `balances` may be missing or null, and both are read as a bot without coins.
 */
interface StrategyRecord {
  strategy_id: string;
  strategy_tag: string;
  balances?: readonly { coin: string; free: WireNumber; frozen: WireNumber }[] | null;
}

/** The values of the user's spot, fund and futures accounts at the start of the day. */
export const getSpotAndFundTodayInitAsset = (): Observable<TodayInitAssets> =>
  fetchBotServiceAnswer<TodayInitRecord>('/assets/today_init').pipe(
    map(({ data }) => ({
      spotInitAssets: numberOrZero(data?.spot_init_assets),
      fundInitAssets: numberOrZero(data?.fund_init_assets),
      futureInitAssets: numberOrZero(data?.future_init_assets),
      deposit: numberOrZero(data?.deposit),
      withdraw: numberOrZero(data?.withdraw),
    })),
  );

export function fetchQuilmoStrategyBalance(
  api: AdapterState,
  strategy_id?: string,
): Observable<StrategyBalance[]> {
  // One request asks for up to 20 strategies, and no further page is fetched.
  const url = `${hosts().quilmoSpotApiHost}/strategy_balance/`;
  return callSignedV2<{ strategies?: StrategyRecord[] }>(
    api,
    'GET',
    addQuery(url, { limit: 20, strategy_id }),
  ).pipe(
    map(({ data }) =>
      (Array.isArray(data?.strategies) ? data.strategies : []).map((strategy) => ({
        strategyId: strategy.strategy_id,
        strategyTag: strategy.strategy_tag,
        balances: (strategy.balances ?? []).map(({ coin, free, frozen }) => ({
          coin,
          free: numberOrZero(free),
          frozen: numberOrZero(frozen),
        })),
      })),
    ),
  );
}

/** Converts one stablecoin into another, once for each subscription. */
export const convertStableCoin = (
  api: AdapterState,
  source_coin: string,
  target_coin: string,
  source_amount: string,
): Observable<unknown> =>
  callSignedV2(api, 'POST', `${hosts().quilmoSpotApiHost}/convert/`, {
    source_coin,
    target_coin,
    source_amount,
  }).pipe(acceptedData((answer) => answer));

export function queryFutureFundingRate(
  base: string,
  quote: string,
  exchange: string,
): Observable<FundingRate | undefined> {
  const { TRADE_HOST, publicApiHost } = hosts();
  if (!checkMarketSupportV2Api(exchange)) {
    // This service already answers in the form of `FundingRate`, so nothing is converted.
    return getAsUser(`${TRADE_HOST}/order/funding_rate`, { base, quote, exchange });
  }
  const url = `${publicApiHost}/${exchange}/swap/public/last_funding_rate/`;
  // Each subscription sends a new request, so subscribing again gives the current rate. It is a
  // plain request to a public path, without the user's key.
  return defer(() =>
    get<{ last_funding_rate: WireNumber; next_funding_time: number }[]>(url, {
      symbol: `${base}/${quote}`,
    }),
  ).pipe(
    map(([rate]) => rate && { funding_rate: rate.last_funding_rate, time: rate.next_funding_time }),
  );
}
