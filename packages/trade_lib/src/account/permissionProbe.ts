import { catchError, map, type Observable, of } from 'rxjs';
import { isObject, memberOf } from '../checks/fromOutside';
import { ExchangeID } from '../exchanges/ExchangeID';
import { whenSignedIn } from '../http/accountToken';
import { hosts, postAnswer, userHeaders } from '../http/serviceCalls';

/** Whether the service says yes; a question that gets no answer counts as a no. */
const fetchPermission = (path: string): Observable<boolean> =>
  whenSignedIn(
    (token) =>
      postAnswer(hosts().TRADE_HOST + path, { use: 'grid' }, userHeaders(token)).pipe(
        map(({ code }) => code === 0),
      ),
    { otherwise: false },
  ).pipe(catchError(() => of(false)));

export const askTradePermission = (): Observable<boolean> =>
  fetchPermission('/order/ask_trade_permission');

export const queryTradePermission = (): Observable<boolean> =>
  fetchPermission('/order/query_trade_permission');

/**
 * What exchanges say to an order of nothing at no price when the key may trade. The words stand
 * behind the name of the exchange; at the very beginning of a message they mean something else.
 */
const INVALID_ORDER =
  /.(\b\w+\.InvalidOrder|invalid-amount|Invalid quantity|Invalid price|Quantity too low|无效的数量|QUANTITY_NOT_PROVIDED)/s;

const textOf = (error: unknown): string =>
  isObject(error) && !(error instanceof Error) ? JSON.stringify(error) : String(error);

/** The record that some exchanges put behind their name; nothing when it can't be read. */
function recordBehind(name: string, message: string): unknown {
  try {
    return JSON.parse(message.replace(name, ''));
  } catch {
    return undefined;
  }
}

function provesPermission(market: string, error: unknown): boolean {
  const message = String(memberOf(error, 'message') || textOf(error));
  if (INVALID_ORDER.test(message)) return true;
  switch (market) {
    case ExchangeID.BIBOX:
    case ExchangeID.COINPARK: {
      const name = market === ExchangeID.BIBOX ? 'bibox' : 'coinpark';
      const code = memberOf(memberOf(recordBehind(name, message), 'error'), 'code');
      return Number(code) === 3000;
    }
    case ExchangeID.BITZ:
      return textOf(error).indexOf('Price entry error') > 0;
    case ExchangeID.GATE_IO:
      return Number(memberOf(recordBehind('gateio', message), 'code')) === 12;
    default:
      return false;
  }
}

/**
 * Whether an exchange's refusal of a probe order still proves that the key may trade; if not, the
 * refusal is thrown on.
 */
export function resolvePermissionResult(market: string, error: unknown): Observable<true> {
  if (!provesPermission(market, error)) throw error;
  return of(true);
}
