/*
 * Fetches balances through a connector client that is created once, with the fetcher. On each
 * subscription the key is checked first, then the client is asked, and the answer is reduced to
 * coins with a positive total. A failure at any of these steps goes through `_onError`, which logs
 * it and adds a code and message if `parseError` finds them.
 */
import { catchError, defer, map, type Observable, throwError } from 'rxjs';
import { memberOf } from '../checks/fromOutside';
import { Console } from '../exchangeClients/Console';
import type { LibraryExchange } from '../exchangeClients/connector/library';
import { connectorClients } from '../exchangeClients/connectorClients';
import { readClientBalances } from '../exchangeClients/readClientRecords';
import { BaseFetcher, type StatusError } from './BaseFetcher';
import { ExchangeName } from './ExchangeName';
import { type AccountBalance, type FetchError, type FetchKeyInfo, jsonOf } from './Fetcher';

const TAG = 'FetcherConnector';

/** Reads an account directly from its exchange, with the user's key on the device. */
export abstract class FetcherConnector extends BaseFetcher {
  readonly exchange: LibraryExchange;

  constructor(
    readonly exchangeId: string,
    keyInfo?: FetchKeyInfo,
  ) {
    super(keyInfo);
    // Runs before the field initialisers of subclasses. An override of `createExchangeClient` may
    // read `exchangeId` and `keyInfo`, but not fields that its own class declares.
    this.exchange = this.createExchangeClient(keyInfo);
  }

  abstract createExchangeClient(keyInfo?: FetchKeyInfo): LibraryExchange;
  /** Reads the exchange's error code and message, if the fetcher knows their format. */
  abstract parseError(text?: string): StatusError | undefined;

  override exchangeName(): string {
    return this.exchangeId;
  }

  override fetchBalance(): Observable<AccountBalance[]> {
    return defer(() => {
      // Inside `defer` a bad key becomes an error of the stream, and no request is sent.
      this.ensureApiKey();
      return this.exchange.fetchBalance();
    }).pipe(
      map((answer) =>
        readClientBalances(answer, (coin) => coin)
          .map(({ currency, available, frozen, balance }) => ({
            currency,
            // When an exchange sends only the total, the whole total counts as free.
            free: Number(available ?? balance),
            used: Number(frozen ?? 0),
            total: Number(balance),
          }))
          .filter(({ total }) => total > 0),
      ),
      catchError((failure: unknown) => throwError(() => this._onError(failure, 'BALANCE'))),
    );
  }

  _onError(failure: unknown, queryPath: string): FetchError {
    const [errorJSON, errorText] = [jsonOf(failure), String(failure)];
    Console.tag(TAG, `<<<<<<<<<< ERROR(${this.exchangeName()}) >>>>>>>>>>`);
    Console.tag(TAG, `[JSON] ${errorJSON}   <|||>   [STRING] ${errorText}`);
    // Takes the first of these that isn't null or undefined: the raw response, the message, the
    // failure itself.
    const body = memberOf(failure, '_response') ?? memberOf(failure, 'message') ?? failure;
    const status = this.parseError(body ? String(body) : undefined);
    return {
      exchange: this.exchangeName(),
      queryPath,
      responseBody: jsonOf(body),
      errorJSON,
      errorText,
      ...(status && { statusCode: status.code, statusMessage: status.msg }),
    };
  }
}

/**
 * `FetcherFactory.create` falls back to this class for exchanges that have no special fetcher and
 * aren't read through the cloud.
 */
export class FetcherStdConnector extends FetcherConnector {
  override createExchangeClient(keyInfo?: FetchKeyInfo): LibraryExchange {
    return connectorClients().create(this.exchangeId, keyInfo);
  }
  protected override needsSecret(): boolean {
    return this.exchangeId !== ExchangeName.COBINHOOD;
  }
  /**
   * Without a parsed status, `_onError` leaves `statusCode` and `statusMessage` out of its record.
   */
  override parseError(): undefined {}
}
