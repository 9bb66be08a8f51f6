import { exchangeHosts } from '../exchangeHosts';
import { knownClass } from './closedExchange';
import type { LibraryMarket, LibraryOrder, Row } from './library';
import type { ExchangeKey } from './settings';
import { transfer2ConnectorClass } from './transfer2ConnectorClass';

/** What is left of an order; nothing while one of the figures is unknown. */
export const remainingOf = (amount?: number, filled?: number): number | undefined =>
  amount === undefined || filled === undefined ? undefined : amount - filled;

export class BiboxEx extends transfer2ConnectorClass(knownClass('bibox')) {
  constructor({ key, secret }: ExchangeKey) {
    super({ apiKey: key, secret, urls: { api: exchangeHosts.bibox.rest } });
  }

  override parseOrder(order: Row, market?: LibraryMarket): LibraryOrder {
    const { coin_symbol: coin, currency_symbol: currency } = order;
    const known = coin && currency ? this.markets_by_id?.[`${coin}_${currency}`]?.[0] : undefined;
    const timestamp = this.safeInteger(order, 'createdAt');
    const price = this.safeFloat(order, 'price');
    const amount = this.safeFloat(order, 'amount');
    const filled = this.safeFloat(order, 'deal_amount');
    const dealt = this.safeFloat(order, 'deal_money', this.safeFloat(order, 'money'));
    const value = price === undefined || filled === undefined ? undefined : price * filled;
    const status = this.safeString(order, 'status');
    return {
      info: order,
      id: this.safeString(order, 'id') ?? '',
      timestamp,
      datetime: this.iso8601(timestamp),
      symbol: (market ?? known)?.symbol,
      type: order.order_type === 1 ? 'market' : 'limit',
      side: order.order_side === 1 ? 'buy' : 'sell',
      price,
      amount,
      cost: dealt || value,
      filled,
      remaining: remainingOf(amount, filled),
      status: status === undefined ? undefined : this.parseOrderStatus(status),
      fee: this.safeFloat(order, 'fee'),
    };
  }
}
