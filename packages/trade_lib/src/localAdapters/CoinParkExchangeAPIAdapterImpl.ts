import { BaseExchangeAPIAdapterImpl } from '../adapters/BaseExchangeAPIAdapterImpl';
import { CoinParkImpl as CoinParkClient } from '../exchangeClients/connector/CoinParkImpl';
import type { Row } from '../exchangeClients/connector/library';
import { credentials } from './libraryClient';

/** The client of the exchange CoinPark, with the order states that local adapters understand. */
export class CoinParkImpl extends CoinParkClient {
  override readonly statuses = {
    1: 'open',
    2: 'open',
    3: 'closed',
    4: 'canceled',
    5: 'canceled',
    6: 'canceled',
  };
  /** The price at which the order was placed, not the average price of its trades. */
  protected override priceOf(row: Row): number | undefined {
    return this.safeFloat(row, 'price');
  }
}

export class CoinParkExchangeAPIAdapterImpl extends BaseExchangeAPIAdapterImpl {
  override apiImpl = new CoinParkImpl(credentials(this.apiKey));
}
