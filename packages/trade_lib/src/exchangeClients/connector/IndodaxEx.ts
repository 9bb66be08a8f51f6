import { exchangeClass } from './droppedExchange';
import { InvalidOrder, type LibraryConfig, type LibraryExchange } from './library';
import { spotOnly } from './settings';
import { transfer2ConnectorClass } from './transfer2ConnectorClass';

export class IndodaxEx extends transfer2ConnectorClass(exchangeClass('indodax')) {
  constructor(config: LibraryConfig = {}) {
    super({ ...spotOnly, ...config });
  }

  /**
   * Rejects market orders, because the library that connects to the exchange would place them as
   * limit orders.
   */
  override async createOrder(...order: Parameters<LibraryExchange['createOrder']>) {
    const [, type] = order;
    if (type === 'market') throw new InvalidOrder(`${this.id} has no order of type market`);
    return super.createOrder(...order);
  }
}
