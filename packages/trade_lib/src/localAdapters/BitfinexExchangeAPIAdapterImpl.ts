/*
 * Lists a pair's open and closed orders through a Bitfinex client, with a pause before the second
 * request.
 */
import { concatMap, type Observable, timer } from 'rxjs';
import { BaseExchangeAPIAdapterImpl } from '../adapters/BaseExchangeAPIAdapterImpl';
import { BitfinexEx } from '../exchangeClients/connector/BitfinexEx';
import type { ApiKeyInfo } from '../keys/ApiKeyInfo';
import { concatOrderRows, fromSentRequest, type OrderRow, orderRow } from './orderLists';

/**
 * The pause between two signed requests. The exchange rejects requests that follow each other too
 * quickly.
 */
const PAUSE_MS = 2000;

export class BitfinexExchangeAPIAdapterImpl extends BaseExchangeAPIAdapterImpl {
  override apiImpl: BitfinexEx;

  constructor(apiKey: ApiKeyInfo) {
    super(apiKey);
    const client = new BitfinexEx(apiKey);
    // The nonce is the time in thousandths of a millisecond: 1,700,000,000,000 ms gives
    // 1,700,000,000,000,000, which a number still holds exactly.
    client.nonce = () => client.milliseconds() * 1000;
    this.apiImpl = client;
  }

  queryCustomOrdersRestApi = (base: string, quote: string): Observable<OrderRow[]> => {
    const symbol = this._toSymbol(base, quote);
    // `fetchClosedOrders` is called inside `concatMap`, so its request starts only when the timer
    // has fired. The open orders below are requested at once.
    const closed = timer(PAUSE_MS).pipe(
      concatMap(() => this.apiImpl.fetchClosedOrders(symbol, 0, 100)),
    );
    const open = fromSentRequest(this.apiImpl.fetchOpenOrders(symbol));
    return concatOrderRows([open, closed], orderRow({ base, quote }));
  };
}
