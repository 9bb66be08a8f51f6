import { QuotationSocketMgr } from '@kestrelvane/trade_processors';
import { BehaviorSubject, distinctUntilChanged, map, merge, of, switchMap, timer } from 'rxjs';
import { foregroundEvents } from '../device/appForeground';
import { deadConnections } from '../device/deadConnections';
import { networkRestored } from '../device/networkRestored';

/** Prices change on the screen at most this often: people can't read faster. */
const TICKER_INTERVAL_MS = 300;

/** After this time without a connection, screens mark their prices as old. */
const OLD_PRICES_DELAY_MS = 6000;

/** True while the connection is lost, so that screens show old prices. */
export const arePricesOld = new BehaviorSubject(false);

function connect(): QuotationSocketMgr {
  const manager = new QuotationSocketMgr({
    tickerInterval: TICKER_INTERVAL_MS,
    onSilence: () => deadConnections.next(),
  });
  // Connects again when the app returns from the background: phones and networks drop idle
  // connections without a notice, and the screens would show old prices until that is detected.
  merge(networkRestored, foregroundEvents).subscribe(() => manager.start());
  manager.isDisconnected
    .pipe(
      // `isDisconnected` emits true again after each failed attempt to reconnect. Ignore these, so
      // that the delay doesn't start again.
      distinctUntilChanged(),
      switchMap((isOff) => (isOff ? timer(OLD_PRICES_DELAY_MS).pipe(map(() => true)) : of(false))),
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
