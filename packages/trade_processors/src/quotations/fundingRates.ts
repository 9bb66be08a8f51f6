import {
  EXPIRED_TYPE,
  getDataWithCache,
  getTradeDependencyInstance,
  isRecordWith,
  isText,
  ObservableUtils,
  requestWithRetry,
} from '@kestrelvane/trade_lib';
import {
  BehaviorSubject,
  defer,
  exhaustMap,
  filter,
  map,
  type Observable,
  Subject,
  share,
  takeUntil,
  tap,
  timer,
} from 'rxjs';

const POLL_MS = 30_000;

/** The funding rates of one pair's perpetual swap. Rates are fractions, as texts. */
export interface FundingFeeRateHistory {
  /** The pair, like "BTC/USDT". */
  symbol: string;
  base: string;
  /** The average rate of one funding, over the last 1 to 180 days. */
  average_1day: string;
  average_7days: string;
  average_30days: string;
  average_180days: string;
  last_funding_fee_rate: string;
  /** When the next funding is due, in milliseconds since 1970. */
  next_funding_fee_time: number;
}

const isRate = isRecordWith<FundingFeeRateHistory>({ symbol: isText, base: isText });

/** The valid rates of a response, which may come from the storage; an empty list when it has none. */
const readRates = (response: unknown): FundingFeeRateHistory[] =>
  Array.isArray(response) ? response.filter(isRate) : [];

/**
 * Loads funding rates. Emits the stored rates and then the fresh ones, and completes after these,
 * even if none were stored. Only the network request is retried: stored rates would count as a
 * success, and reset the growing delay between the attempts.
 */
function fetchRates(
  name: string,
  path: string,
  dataKey: string,
): Observable<FundingFeeRateHistory[]> {
  return defer(() => {
    const refreshed = new Subject<void>();
    const { TRADE_HOST } = getTradeDependencyInstance().getRunTimeHost();
    const fetchFresh = () => ObservableUtils.get<unknown>(TRADE_HOST + path);
    const refresh = () =>
      requestWithRetry(fetchFresh, { name }).pipe(tap({ complete: () => refreshed.next() }));
    return getDataWithCache({
      dataKey,
      keyId: 'common_data',
      expireTime: EXPIRED_TYPE.NEVER,
      refresh,
    }).pipe(
      map(readRates),
      // A response without rates must not replace the last ones.
      filter((rates) => rates.length > 0),
      takeUntil(refreshed),
    );
  });
}

/**
 * Funding rates that are fetched regularly while there are subscribers. A new subscriber gets the
 * last rates at once.
 */
function pollRates(load: () => Observable<FundingFeeRateHistory[]>) {
  const latest = new BehaviorSubject<FundingFeeRateHistory[]>([]);
  return timer(0, POLL_MS).pipe(exhaustMap(load), share({ connector: () => latest }));
}

export const FundingRateRequest = () =>
  fetchRates('FundingRateRequest', '/orders/funding_fee_rates/', 'fsa_funding_fee_rate');

export const CMFundingRateRequest = () =>
  fetchRates(
    'CMFundingRateRequest',
    '/orders/coin_margined_funding_fee_rates/',
    'cm_fsa_funding_fee_rate',
  );

/** The funding rates of USDT-margined swaps. */
export const FundingRatePublish$ = pollRates(FundingRateRequest);

/** The funding rates of coin-margined swaps. */
export const CMFundingRatePublish$ = pollRates(CMFundingRateRequest);
