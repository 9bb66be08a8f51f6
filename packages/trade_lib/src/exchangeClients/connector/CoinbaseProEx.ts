import { exchangeClass } from './droppedExchange';
import type { LibraryConfig, LibraryExchange } from './library';
import { spotOnly } from './settings';
import { transfer2ConnectorClass } from './transfer2ConnectorClass';

export class CoinbaseProEx extends transfer2ConnectorClass(exchangeClass('coinbaseexchange')) {
  constructor(config: LibraryConfig = {}) {
    super({ ...spotOnly, ...config });
  }

  /**
   * Places an order. Leaves out the price of a market order: with a price, the library would order
   * for a sum of money instead of a number of coins.
   */
  override createOrder(
    ...[symbol, type, side, amount, price, params]: Parameters<LibraryExchange['createOrder']>
  ) {
    const limit = type === 'market' ? undefined : price;
    return super.createOrder(symbol, type, side, amount, limit, params);
  }
}
