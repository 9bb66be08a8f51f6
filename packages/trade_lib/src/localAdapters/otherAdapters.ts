/*
 * Holds adapters that add an order list or a special cancel request to their client. The lists
 * pass `apiImpl` to the helpers of `orderLists`, which send the requests when the method is
 * called, not on subscription.
 */
import type { Observable } from 'rxjs';
import { BaseExchangeAPIAdapterImpl } from '../adapters/BaseExchangeAPIAdapterImpl';
import { expect } from '../errors/expect';
import { IndodaxEx } from '../exchangeClients/connector/IndodaxEx';
import type { ExchangeOrder } from '../orders/ExchangeOrder';
import { credentials, credentialsWithPassphrase, libraryClient } from './libraryClient';
import { firstOrderPages, type OrderRow, openOrderRows } from './orderLists';

const BITZ_TIMEOUT_MS = 30_000;

export class BitzExchangeAPIAdapterImpl extends BaseExchangeAPIAdapterImpl {
  override apiImpl = libraryClient('bitz', {
    ...credentialsWithPassphrase(this.apiKey),
    timeout: BITZ_TIMEOUT_MS,
  });

  /**
   * Lists open orders only, unlike the Coinex adapter below, which appends the closed ones.
   */
  queryCustomOrdersRestApi = (base: string, quote: string): Observable<OrderRow[]> =>
    openOrderRows(this.apiImpl, base, quote);
}

export class CoinexExchangeAPIAdapterImpl extends BaseExchangeAPIAdapterImpl {
  override apiImpl = libraryClient('coinex', credentials(this.apiKey));

  queryCustomOrdersRestApi = (base: string, quote: string): Observable<OrderRow[]> =>
    firstOrderPages(this.apiImpl, { base, quote }, { page: 1 });
}

export class IndodaxExchangeAPIAdapterImpl extends BaseExchangeAPIAdapterImpl {
  override apiImpl = new IndodaxEx(credentials(this.apiKey));

  /** To cancel an order, the exchange also needs the order's side. */
  protected override sendCancel(_client: unknown, order: ExchangeOrder): Promise<unknown> {
    // The check comes first because the side is read from `exchangeCustomOrder`, so an order
    // without that record must fail before a request is sent.
    const { side } = expect(order.exchangeCustomOrder).to.not.be.empty();
    return this.apiImpl.cancelOrder(order.id, this._toSymbol(order.base, order.quote), { side });
  }
}
