import { ExchangeID } from '@kestrelvane/trade_lib';
import { QuotationSocketMgr } from '@kestrelvane/trade_processors';
import {
  BehaviorSubject,
  delay,
  distinctUntilChanged,
  filter,
  map,
  merge,
  type Observable,
  skip,
  switchMap,
  take,
  timer,
} from 'rxjs';
import { foregroundEvents, lateForegroundEvents, wakeEvents } from '../device/appForeground';
import { deadConnections } from '../device/deadConnections';
import { networkRestored } from '../device/networkRestored';

/** Prices change on the screen at most this often: people can't read faster. */
const TICKER_INTERVAL_MS = 300;

/**
 * After this time without a new price, from the app's start or a lost connection, screens mark the
 * old ones.
 */
const OLD_PRICES_DELAY_MS = 6000;

/**
 * Like `OLD_PRICES_DELAY_MS`, but for prices from before a longer time in the background, which may be
 * hours old. New ones usually arrive faster, so that nothing flickers.
 */
const OLDER_PRICES_DELAY_MS = 1000;

/** Whether screens mark their prices as old. */
export const arePricesOld = new BehaviorSubject(false);

/**
 * Emits once, when the service has sent a new price. Subscribes to a pair that always has one: those
 * on the screen may have none.
 */
const waitForPrice = ({ tickerWebSocket }: QuotationSocketMgr): Observable<unknown> =>
  tickerWebSocket
    .getTickerObservableBatch([{ market: ExchangeID.BINANCE, base: 'BTC', quote: 'USDT' }])
    // The stream begins with two lists of old prices, and then emits for the prices of all pairs.
    .pipe(skip(2), take(1));

/**
 * Marks prices from before the app's start or a lost connection. Only a new price ends this: a
 * service with a fault may accept connections, but send nothing.
 */
function markOldPrices(manager: QuotationSocketMgr): void {
  const isPriceDue = new BehaviorSubject(true);
  manager.isDisconnected.pipe(filter((isOff) => isOff)).subscribe(isPriceDue);
  // `isDisconnected` emits true again after each failed attempt to reconnect. Ignore these, so that
  // the delay doesn't start again.
  const changes = isPriceDue.pipe(distinctUntilChanged());
  changes
    .pipe(
      filter((isDue) => isDue),
      switchMap(() => waitForPrice(manager)),
    )
    .subscribe(() => isPriceDue.next(false));
  changes
    .pipe(
      // The first push may lack some pairs, which follow with the next one.
      switchMap((isDue) =>
        timer(isDue ? OLD_PRICES_DELAY_MS : TICKER_INTERVAL_MS).pipe(map(() => isDue)),
      ),
    )
    .subscribe(arePricesOld);
  merge(lateForegroundEvents.pipe(delay(OLDER_PRICES_DELAY_MS)), wakeEvents)
    .pipe(filter(() => isPriceDue.value))
    .subscribe(() => arePricesOld.next(true));
}

function connect(): QuotationSocketMgr {
  const manager = new QuotationSocketMgr({
    // `GlobalTickerCache` keeps the prices of the last run.
    disableCache: true,
    tickerInterval: TICKER_INTERVAL_MS,
    onSilence: () => deadConnections.next(),
  });
  // Connects again when the app returns from the background, or the device from its sleep: phones and
  // networks drop idle connections without a notice, and the screens would show old prices until that
  // is detected. The time without a connection counts from now on: an attempt can take long to fail.
  merge(networkRestored, foregroundEvents, wakeEvents).subscribe(() => {
    manager.isDisconnected.next(true);
    manager.start();
  });
  markOldPrices(manager);
  return manager;
}

let socket: QuotationSocketMgr | undefined;

/**
 * The app's only connection to the quotation service. It is created on first use, because its
 * address comes from the host services. This file doesn't import `ExchangeDataProvider`, which
 * would load the whole trade library.
 */
export function getQuotationWebSocket(): QuotationSocketMgr {
  socket ??= connect();
  return socket;
}
