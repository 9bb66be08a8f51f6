/*
 * Turns the balance rows of a REST client into portfolio balances, and its failures into
 * `FetchError` records. The query runs inside `defer`, so even an exception thrown at the call
 * reaches subscribers as an error of the stream, after `_parseError` has logged and converted it.
 */
import { catchError, defer, map, type Observable, throwError } from 'rxjs';
import { Console } from '../exchangeClients/Console';
import type { BaseAPI } from '../exchangeClients/rest/BaseAPI';
import type { ClientBalance } from '../exchangeClients/rest/clientRecords';
import { type AccountBalance, BalanceFetcher, type FetchError, jsonOf } from './Fetcher';

/** Reads balances through one of our own REST clients. */
export class ExchangeAdapterFetcher extends BalanceFetcher {
  constructor(readonly clientAPI: BaseAPI) {
    super();
  }

  override exchangeName(): string {
    return this.clientAPI.exchangeName();
  }
  override fetchBalance(): Observable<AccountBalance[]> {
    // The client throws at once for an invalid key.
    return defer(() => this.clientAPI.queryBalance()).pipe(
      map((rows) => rows.map((row) => this._parseAccountBalance(row))),
      catchError((failure: unknown) => throwError(() => this._parseError(failure))),
    );
  }
  _parseAccountBalance({ currency, free, used, total }: ClientBalance): AccountBalance {
    return { currency, free, used, total };
  }
  _parseError(failure: unknown): FetchError {
    // Both forms are kept because the JSON of a plain `Error` is "{}": its message isn't
    // enumerable and shows only in the text.
    const [errorJSON, errorText] = [jsonOf(failure), String(failure)];
    Console.tag('FetcherClientAPI', `[JSON] ${errorJSON}   <|||>   [STRING] ${errorText}`);
    return { exchange: this.exchangeName(), errorJSON, errorText };
  }
}
