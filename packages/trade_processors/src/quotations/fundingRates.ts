import {
  EXPIRED_TYPE,
  getDataWithCache,
  getTradeDependencyInstance,
  ObservableUtils,
  requestWithRetry,
} from '@kestrelvane/trade_lib';
import {
  BehaviorSubject,
  defer,
  exhaustMap,
  type Observable,
  Subject,
  share,
  takeUntil,
  tap,
  timer,
} from 'rxjs';

const POLL_MS = 30_000;

/** What perpetual swaps of one pair have paid for funding. Rates are fractions, as texts. */
export interface FundingFeeRateHistory {
  /** "BTC/USDT" */
  symbol: string;
  base: string;
  /** Of one funding, over the last days. */
  average_1day: string;
  average_7days: string;
  average_30days: string;
  average_180days: string;
  last_funding_fee_rate: string;
  /** Milliseconds since 1970. */
  next_funding_fee_time: number;
}

/**
 * The stored rates, then the fresh ones. Ends with these, also when none were stored. Only the
 * network is asked again: stored rates would pass for an answer, and end the growing pauses.
 */
function request(name: string, path: string, dataKey: string): Observable<FundingFeeRateHistory[]> {
  return defer(() => {
    const answered = new Subject<void>();
    const { TRADE_HOST } = getTradeDependencyInstance().getRunTimeHost();
    const ask = () => ObservableUtils.get<FundingFeeRateHistory[]>(TRADE_HOST + path);
    const refresh = () =>
      requestWithRetry(ask, { name }).pipe(tap({ complete: () => answered.next() }));
    return getDataWithCache({
      dataKey,
      keyId: 'common_data',
      expireTime: EXPIRED_TYPE.NEVER,
      refresh,
    }).pipe(takeUntil(answered));
  });
}

/** Asks while somebody listens. The last rates wait for the next who comes. */
function publish(load: () => Observable<FundingFeeRateHistory[]>) {
  const latest = new BehaviorSubject<FundingFeeRateHistory[]>([]);
  return timer(0, POLL_MS).pipe(exhaustMap(load), share({ connector: () => latest }));
}

export const FundingRateRequest = () =>
  request('FundingRateRequest', '/orders/funding_fee_rates/', 'fsa_funding_fee_rate');

export const CMFundingRateRequest = () =>
  request(
    'CMFundingRateRequest',
    '/orders/coin_margined_funding_fee_rates/',
    'cm_fsa_funding_fee_rate',
  );

/** The funding rates of USDT-margined swaps. */
export const FundingRatePublish$ = publish(FundingRateRequest);

/** The funding rates of coin-margined swaps. */
export const CMFundingRatePublish$ = publish(CMFundingRateRequest);
