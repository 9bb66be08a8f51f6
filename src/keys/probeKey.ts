import type { CreateOrderRequest } from '@kestrelvane/trade_lib';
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
import type { KeyInfo } from '../store/AppStoreState';
import { isKeyRefusal } from './refusedBalance';

/**
 * A test order far below the minimum of every exchange, so it never buys anything. The error code
 * of its refusal shows whether the exchange accepts the key.
 *
 * Most exchanges never receive it: the trade library itself refuses the order when it knows the
 * minimum for BTC/USDT. There, only the key's balance shows this (see `fetchBalance`).
 */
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

/**
 * Time limit for checking one key. Short, because the list of keys appears only after all keys have
 * been checked.
 */
const TIMEOUT_MS = 8000;

/** Whether the exchange no longer accepts a key; false when the exchange doesn't answer. */
export function isKeyExpired(key: KeyInfo): Observable<boolean> {
  return defer(() => {
    const provider = ExchangeDataProvider.getExchangeDataProviderByKeyInfo(key);
    // Creating an order needs the exchange's pairs. Loading them here also fills the cache.
    return provider.getExchangeSymbols().pipe(
      catchError(() => of([])),
      concatMap(() => provider.api.createOrderObservable(PROBE_ORDER, null)),
    );
  }).pipe(
    take(1),
    timeout(TIMEOUT_MS),
    map(() => false),
    defaultIfEmpty(false),
    catchError((error: unknown) => of(isKeyRefusal(error))),
  );
}
