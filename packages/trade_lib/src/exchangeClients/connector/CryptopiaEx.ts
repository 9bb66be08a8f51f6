import { exchangeClass } from './droppedExchange';
import { difference } from './figures';
import type { LibraryConfig, LibraryMarket, LibraryOrder, Row } from './library';
import { transfer2ConnectorClass } from './transfer2ConnectorClass';

const MINUTE_MS = 60_000;

export class CryptopiaEx extends transfer2ConnectorClass(exchangeClass('cryptopia')) {
  /** UTC minus the device's local time, in milliseconds. */
  readonly timezoneOffset: number;

  constructor(config: LibraryConfig = {}) {
    super(config);
    this.timezoneOffset = new Date().getTimezoneOffset() * MINUTE_MS;
  }

  /** Reads a time of the exchange, which is in UTC, but doesn't say so. */
  private timeOf(text: string): number {
    const local = text.slice(0, 19).replaceAll('-', '/').replace('T', ' ');
    return new Date(local).getTime() - this.timezoneOffset;
  }

  private symbolOf(order: Row, market?: LibraryMarket): string | undefined {
    if (market) return market.symbol;
    const name = this.safeString(order, 'Market');
    if (!name) return undefined;
    const labels = this.options.marketsByLabel as Record<string, LibraryMarket> | undefined;
    return (this.markets_by_id?.[name]?.[0] ?? labels?.[name])?.symbol;
  }

  override parseOrder(order: Row, market?: LibraryMarket): LibraryOrder {
    const { status, ...info } = order;
    const timestamp = this.timeOf(String(order.TimeStamp));
    const amount = this.safeFloat(order, 'Amount');
    const remaining = this.safeFloat(order, 'Remaining');
    return {
      info,
      id: this.safeString(order, 'OrderId') ?? '',
      timestamp,
      datetime: timestamp ? this.iso8601(timestamp) : undefined,
      symbol: this.symbolOf(order, market),
      type: 'limit',
      side: this.safeString(order, 'Type')?.toLowerCase() === 'buy' ? 'buy' : 'sell',
      price: this.safeFloat(order, 'Rate'),
      cost: this.safeFloat(order, 'Total'),
      amount,
      remaining,
      filled: difference(amount, remaining),
      status: this.safeString({ status }, 'status'),
    };
  }
}
