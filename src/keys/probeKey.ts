import { type CreateOrderRequest, createWebTradeAPIWithApiKeyInfo } from '@kestrelvane/trade_lib';
import { catchError, concatMap, defaultIfEmpty, map, type Observable, of, take } from 'rxjs';
import { isRecord } from '../device/storedValue';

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

/** Whether the exchange no longer accepts a key. */
export function isKeyExpired(key: { exchange: string; key_id: string }): Observable<boolean> {
  return createWebTradeAPIWithApiKeyInfo({ ...key, swap_key_id: '' }).pipe(
    concatMap((api) => api.createOrderObservable(PROBE_ORDER, null)),
    take(1),
    map(() => false),
    defaultIfEmpty(false),
    catchError((error: unknown) => of(isRecord(error) && EXPIRED.includes(error.code))),
  );
}
