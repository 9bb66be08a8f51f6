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

/** After this time without a connection, screens mark their prices as old. */
const OLD_PRICES_DELAY_MS = 6000;

/**
 * After this time without a connection, screens mark prices that are from before a longer time in the
 * background, and may be hours old. The new connection is usually faster, so that nothing flickers.
 */
const OLDER_PRICES_DELAY_MS = 1000;

/**
 * How long a new connection may send no price before the marks vanish nevertheless: some pairs have
 * no price.
 */
const FIRST_PRICE_TIMEOUT_MS = 3000;

/** True from a lost connection to the first new price, so that screens mark the old ones. */
export const arePricesOld = new BehaviorSubject(false);

/** Emits once, when the service has sent new prices or the time for them is over. */
function waitForPrice(manager: QuotationSocketMgr): Observable<unknown> {
  const { quilmoV2SpotDataCache, OtherDataCache } = manager.getTickerWebSocket();
  const prices = [quilmoV2SpotDataCache, OtherDataCache].map((cache) =>
    // Each subscription starts with the old prices.
    cache.getDataSubject().pipe(skip(1)),
  );
  // The first push may lack some pairs, which follow with the next one.
  const allPrices = merge(...prices).pipe(delay(TICKER_INTERVAL_MS));
  return merge(allPrices, timer(FIRST_PRICE_TIMEOUT_MS)).pipe(take(1));
}

function connect(): QuotationSocketMgr {
  const manager = new QuotationSocketMgr({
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
  merge(lateForegroundEvents.pipe(delay(OLDER_PRICES_DELAY_MS)), wakeEvents)
    .pipe(filter(() => manager.isDisconnected.value))
    .subscribe(() => arePricesOld.next(true));
  manager.isDisconnected
    .pipe(
      // `isDisconnected` emits true again after each failed attempt to reconnect. Ignore these, so
      // that the delay doesn't start again.
      distinctUntilChanged(),
      switchMap((isOff) =>
        (isOff ? timer(OLD_PRICES_DELAY_MS) : waitForPrice(manager)).pipe(map(() => isOff)),
      ),
    )
    .subscribe(arePricesOld);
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
