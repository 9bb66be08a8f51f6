/*
 * Sets up the Bibox client with the user's key and the REST host from `exchangeHosts`, and hands
 * each order row to `readOrder`, along with the client itself, in place of the inherited parsing.
 */
import { exchangeHosts } from '../exchangeHosts';
import { readOrder } from './biboxRecords';
import { exchangeClass } from './droppedExchange';
import type { LibraryMarket, LibraryOrder, Row } from './library';
import type { ExchangeKey } from './settings';
import { transfer2ConnectorClass } from './transfer2ConnectorClass';

export class BiboxEx extends transfer2ConnectorClass(exchangeClass('bibox')) {
  constructor({ key, secret }: ExchangeKey) {
    super({ apiKey: key, secret, urls: { api: exchangeHosts.bibox.rest } });
  }

  override parseOrder(order: Row, market?: LibraryMarket): LibraryOrder {
    return readOrder(this, order, market);
  }
}
