import { type BalanceItem, requestWithRetry } from '@kestrelvane/trade_lib';
import {
  exhaustMap,
  map,
  merge,
  type Observable,
  ReplaySubject,
  share,
  startWith,
  switchMap,
  timer,
} from 'rxjs';
import { ExchangeDataProvider } from '../../markets/ExchangeDataProvider';
import type { BalanceRequest } from './availableBalance';
import { checkKey, fetchBalance } from './fetchBalance';
import { isBalanceUnsupported } from './keyBalances';
import { ordersCancelled } from './ordersCancelled';
import { ordersPlaced } from './ordersPlaced';

const POLL_MS = 5000;

/** Without an answer for this time, retries included, screens mark the balance as old. */
const OLD_BALANCE_DELAY_MS = 10_000;

/** The balances on the spot market (`trade`) and the futures market (`swap`). */
type BalanceRows = Record<'trade' | 'swap', BalanceItem[]>;

const sharedPolls = new Map<string, Observable<BalanceRows>>();

/** Polls a balance once for all components that show it. */
function sharePoll(name: string, fetch: () => Observable<BalanceRows>): Observable<BalanceRows> {
  const runningPoll = sharedPolls.get(name);
  if (runningPoll) return runningPoll;
  const poll = merge(ordersPlaced, ordersCancelled).pipe(
    startWith(undefined),
    // Cancels a pending request when orders are placed, filled or cancelled, because its answer would
    // still hold the balance before that.
    switchMap(() => timer(0, POLL_MS).pipe(exhaustMap(() => requestWithRetry(fetch, { name })))),
    share({ connector: () => new ReplaySubject(1) }),
  );
  sharedPolls.set(name, poll);
  return poll;
}

/** Polls the balances of the request's key. Returns the same observable for the same key. */
export function pollBalance(request: BalanceRequest): Observable<BalanceRows> {
  const { keyInfo, symbol } = request;
  const { api } = ExchangeDataProvider.getExchangeDataProviderByKeyInfo(keyInfo);
  const { key_id } = keyInfo;
  if (isBalanceUnsupported(keyInfo)) {
    // Each pair has its own poll, because the exchange can only return the balance for one pair.
    return sharePoll(`useAvailableBalance ${key_id} ${symbol.symbol}`, () =>
      api.fetchFutureSymbolBalance(symbol.symbol).pipe(
        map((rows) => {
          // The futures account names a coin "USDT.SWAP", but pairs may name it "USDT".
          const aliases = rows.map((row) => ({ ...row, currency: row.currencyAlias }));
          const balances = [...aliases, ...rows];
          return { trade: balances, swap: balances };
        }),
        checkKey(key_id),
      ),
    );
  }
  return sharePoll(`useAvailableBalance ${key_id}`, () => fetchBalance(api, key_id));
}

/** Emits false at first and after each answer, and true when the next answer takes too long. */
export const isAnswerLate = (poll: Observable<BalanceRows>): Observable<boolean> =>
  poll.pipe(
    // The time counts from the next request, which follows an answer after a pause.
    map(() => POLL_MS),
    startWith(0),
    switchMap((pause) =>
      timer(pause + OLD_BALANCE_DELAY_MS).pipe(
        map(() => true),
        startWith(false),
      ),
    ),
  );
