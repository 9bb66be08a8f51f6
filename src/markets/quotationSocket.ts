import { QuotationSocketMgr } from '@kestrelvane/trade_processors';
import { interval, merge } from 'rxjs';
import { foregroundEvents, wakeEvents } from '../device/appForeground';
import { deadConnections } from '../device/deadConnections';
import { networkRestored } from '../device/networkRestored';

/** Prices change on the screen at most this often: people can't read faster. */
const TICKER_INTERVAL_MS = 300;

/**
 * The service may send the price of a pair only when it changes, but it responds to a subscription
 * with the latest one. So the app subscribes again when a visible pair has been quiet for this long.
 */
const MAX_QUIET_MS = 3000;

function connect(): QuotationSocketMgr {
  const manager = new QuotationSocketMgr({
    // `GlobalTickerCache` keeps the prices of the last run.
    disableCache: true,
    tickerInterval: TICKER_INTERVAL_MS,
    onSilence: () => deadConnections.next(),
  });
  // Connects again when the app returns from the background, or the device from its sleep: phones and
  // networks drop idle connections without a notice, and the screens would show old prices until that
  // is detected. Until the new connection is open, screens mark old prices at once.
  merge(networkRestored, foregroundEvents, wakeEvents).subscribe(() => {
    manager.isDisconnected.next(true);
    manager.start();
  });
  interval(MAX_QUIET_MS).subscribe(() => {
    const { isDisconnected, tickerWebSocket } = manager;
    if (!isDisconnected.value) tickerWebSocket.refreshQuietPairs(MAX_QUIET_MS);
  });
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
