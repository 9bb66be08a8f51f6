import { catchError, map, type Observable, of } from 'rxjs';
import { sendToBotService } from '../bots/botRequests';
import { isObject, memberOf } from '../checks/fromOutside';
import { ExchangeID } from '../exchanges/ExchangeID';
import { whenSignedIn } from '../http/accountToken';

/** Whether the bot service allows the user to trade with bots; false when it doesn't answer. */
const fetchPermission = (path: string): Observable<boolean> =>
  whenSignedIn(
    (token) =>
      sendToBotService(token, path, { use: 'grid' }, { mayBeSentTwice: true }).pipe(
        map(({ code }) => code === 0),
      ),
    { otherwise: false },
  ).pipe(catchError(() => of(false)));

export const askTradePermission = (): Observable<boolean> =>
  fetchPermission('/order/ask_trade_permission');

export const queryTradePermission = (): Observable<boolean> =>
  fetchPermission('/order/query_trade_permission');

/**
 * Messages with which exchanges reject the test order if the key may trade: they complain about its
 * price or amount of 0, not about missing rights. Other text, such as the exchange's name, must
 * precede them: a message that begins with these words proves nothing.
 */
const INVALID_ORDER =
  /.(\b\w+\.InvalidOrder|invalid-amount|Invalid quantity|Invalid price|Quantity too low|无效的数量|QUANTITY_NOT_PROVIDED)/s;

const textOf = (error: unknown): string =>
  isObject(error) && !(error instanceof Error) ? JSON.stringify(error) : String(error);

/**
 * Parses the JSON that follows the exchange's name in some error messages; undefined when it is
 * invalid.
 */
function parseAfterName(name: string, message: string): unknown {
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
      const code = memberOf(memberOf(parseAfterName(name, message), 'error'), 'code');
      return Number(code) === 3000;
    }
    case ExchangeID.BITZ:
      return textOf(error).indexOf('Price entry error') > 0;
    case ExchangeID.GATE_IO:
      return Number(memberOf(parseAfterName('gateio', message), 'code')) === 12;
    default:
      return false;
  }
}

/**
 * Reads the error of a test order that no exchange accepts. Emits true when the error proves that
 * the key may trade; else throws the error.
 */
export function resolvePermissionResult(market: string, error: unknown): Observable<true> {
  if (!provesPermission(market, error)) throw error;
  return of(true);
}
