import { QuotationSocketMgr } from '@kestrelvane/trade_processors';
import { BehaviorSubject, distinctUntilChanged, map, of, switchMap, timer } from 'rxjs';
import { deadConnections } from '../device/deadConnections';
import { networkRestored } from '../device/networkRestored';

/** Nobody reads a price that changes faster. */
const TICKER_INTERVAL_MS = 300;

/** Short cuts are none of the user's business. */
const OLD_PRICES_DELAY_MS = 6000;

/** Whether the prices that are held have grown old, since no new ones come. */
export const arePricesOld = new BehaviorSubject(false);

function connect(): QuotationSocketMgr {
  const manager = new QuotationSocketMgr({
    tickerInterval: TICKER_INTERVAL_MS,
    onSilence: () => deadConnections.next(),
  });
  networkRestored.subscribe(() => manager.start());
  manager.isDisconnected
    .pipe(
      // Each further attempt that fails tells so, too.
      distinctUntilChanged(),
      switchMap((isOff) => (isOff ? timer(OLD_PRICES_DELAY_MS).pipe(map(() => true)) : of(false))),
    )
    .subscribe(arePricesOld);
  return manager;
}

let socket: QuotationSocketMgr | undefined;

/**
 * The one connection to the quotation service. Made on first need, since it asks the host services
 * for its address. It lies apart from the providers, which bring the whole trade library with them.
 */
export function getQuotationWebSocket(): QuotationSocketMgr {
  socket ??= connect();
  return socket;
}
