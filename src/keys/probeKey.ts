import { type CreateOrderRequest, isRecord } from '@kestrelvane/trade_lib';
import {
  catchError,
  concatMap,
  defaultIfEmpty,
  defer,
  map,
  type Observable,
  of,
  take,
  timeout,
} from 'rxjs';
import { ExchangeDataProvider } from '../markets/ExchangeDataProvider';
import type { KeyInfo } from '../store/keyInfoSlice';

/** Far below what any exchange takes, so it never buys: only the reason of its refusal counts. */
const PROBE_ORDER: CreateOrderRequest = {
  customParam: {
    base: 'BTC',
    quote: 'USDT',
    side: 'buy',
    type: 'limit',
    price: '0.000000001',
    amount: '0.00000001',
  },
};

/** By these an exchange says that it no longer knows the key, or grants it nothing. */
const EXPIRED: readonly unknown[] = [-14, -18];

/** The user's other keys wait for this one: on a new device none shows before. */
const TIMEOUT_MS = 8000;

/** Whether the exchange no longer accepts a key. One that doesn't answer has said nothing. */
export function isKeyExpired(key: KeyInfo): Observable<boolean> {
  return defer(() => {
    const provider = ExchangeDataProvider.getExchangeDataProviderByKeyInfo(key);
    // Every order is checked against the exchange's pairs. Taken from here, they are kept for all.
    return provider.getExchangeSymbols().pipe(
      catchError(() => of([])),
      concatMap(() => provider.api.createOrderObservable(PROBE_ORDER, null)),
    );
  }).pipe(
    take(1),
    timeout(TIMEOUT_MS),
    map(() => false),
    defaultIfEmpty(false),
    catchError((error: unknown) => of(isRecord(error) && EXPIRED.includes(error.code))),
  );
}
