import { exchangeClass } from './droppedExchange';
import type { LibraryConfig, LibraryMarket, LibraryOrder } from './library';
import { spotOnly } from './settings';
import { transfer2ConnectorClass } from './transfer2ConnectorClass';

export class PoloniexEx extends transfer2ConnectorClass(exchangeClass('poloniex')) {
  declare fetchSpotMarkets: () => Promise<LibraryMarket[]>;
  declare privateGetOrdersHistory: (params: object) => Promise<unknown>;

  constructor(config: LibraryConfig = {}) {
    super({ ...spotOnly, ...config });
  }

  override fetchMarkets(): Promise<LibraryMarket[]> {
    return this.fetchSpotMarkets();
  }

  /** Fetches the closed spot orders. The library's own method fetches only those of contracts. */
  override async fetchClosedOrders(
    symbol: string,
    since?: number,
    limit?: number,
    params: object = {},
  ): Promise<LibraryOrder[]> {
    await this.loadMarkets();
    const market = this.market(symbol);
    const orders = await this.privateGetOrdersHistory({ symbol: market.id, limit, ...params });
    return this.parseOrders(orders, market, since, limit);
  }
}
