/*
 * Converts Cryptopia's orders into the library's records and notes the device's time zone offset.
 * `parseOrder` reads a raw row, and finds its symbol through `symbolOf`, which needs loaded
 * markets unless the caller passes one.
 */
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
    // Measured once, in minutes: at UTC+2 it is -120, which gives -7,200,000 ms.
    this.timezoneOffset = new Date().getTimezoneOffset() * MINUTE_MS;
  }

  private symbolOf(order: Row, market?: LibraryMarket): string | undefined {
    if (market) return market.symbol;
    const name = this.safeString(order, 'Market');
    if (!name) return undefined;
    const labels = this.options.marketsByLabel as Record<string, LibraryMarket> | undefined;
    // The order's market name may be an id or a label, so both indexes are tried.
    return (this.markets_by_id?.[name]?.[0] ?? labels?.[name])?.symbol;
  }

  override parseOrder(order: Row, market?: LibraryMarket): LibraryOrder {
    // `info` keeps the row without its `status`, which is still read from `order` below.
    const { status: _status, ...info } = order;
    // The exchange's times are in UTC, but don't say so: "2018-01-05T10:20:30.1234567".
    const timestamp = Date.parse(`${String(order.TimeStamp).slice(0, 19)}Z`);
    const amount = this.safeFloat(order, 'Amount');
    const remaining = this.safeFloat(order, 'Remaining');
    // An unreadable time gives NaN, which is falsy, so `datetime` stays undefined instead of being
    // formatted.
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
      status: this.safeString(order, 'status'),
    };
  }
}
