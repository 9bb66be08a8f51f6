import { droppedExchange } from './droppedExchange';
import type { LibraryMarket, LibraryOrder, Row } from './library';
import { spotMarketOf } from './settings';
import { transfer2ConnectorClass } from './transfer2ConnectorClass';

interface SymbolRow extends Row {
  symbol: string;
  base_coin: string;
  count_coin: string;
  amount_precision: number;
  price_precision: number;
}

export class UexEx extends transfer2ConnectorClass(
  droppedExchange('uex', { public: { get: ['common/symbols'] }, private: { get: ['all/order'] } }),
) {
  declare publicGetCommonSymbols: () => Promise<{ data: SymbolRow[] }>;
  declare privateGetAllOrder: (params: object) => Promise<{ data?: { resultList?: Row[] } }>;

  override async fetchMarkets(): Promise<LibraryMarket[]> {
    const { data } = await this.publicGetCommonSymbols();
    return data.map((row) => ({
      ...spotMarketOf(this, { id: row.symbol, baseId: row.base_coin, quoteId: row.count_coin }),
      active: true,
      precision: { amount: row.amount_precision, price: row.price_precision },
      limits: { amount: {}, price: {}, cost: {} },
      info: row,
    }));
  }

  /** Picks the closed orders from the exchange's list, which contains the orders of all states. */
  override async fetchClosedOrders(
    symbol = '',
    since?: number,
    limit?: number,
    params: object = {},
  ): Promise<LibraryOrder[]> {
    await this.loadMarkets();
    const market = this.market(symbol);
    const { data } = await this.privateGetAllOrder({ symbol: market.id, ...params });
    const orders = this.parseOrders(data?.resultList ?? [], market, since, limit);
    return orders.filter(({ status }) => status === 'closed');
  }

  override parseOrder(order: Row, market?: LibraryMarket): LibraryOrder {
    const parsed = super.parseOrder(order, market);
    const { price, filled } = parsed;
    const isCostKnown = price !== undefined && filled !== undefined;
    return { ...parsed, cost: isCostKnown ? price * filled : undefined };
  }
}
