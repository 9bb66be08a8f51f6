import { PrecisionMode } from '../ExchangeClient';
import { exchangeClass } from './droppedExchange';
import { difference } from './figures';
import type { LibraryConfig, LibraryMarket, LibraryOrder, Row } from './library';
import { spotMarketOf, spotOnly } from './settings';
import { transfer2ConnectorClass } from './transfer2ConnectorClass';

interface SymbolRow extends Row {
  /** The pair's id, which stays the same when the exchange renames a coin. */
  symbol: string;
  baseCurrency: string;
  quoteCurrency: string;
  enableTrading: boolean;
}

export class KuCoinEx extends transfer2ConnectorClass(exchangeClass('kucoin')) {
  declare publicGetSymbols: (params?: object) => Promise<{ data: SymbolRow[] }>;
  declare loadMigrationStatus: () => Promise<unknown>;

  constructor(config: LibraryConfig = {}) {
    super({ ...spotOnly, precisionMode: PrecisionMode.decimals, ...config });
    // Removes the referral code that the library's author adds to orders.
    this.options.partner = {};
  }

  private numberOrNaN(row: Row, name: string): number {
    return this.safeFloat(row, name) ?? Number.NaN;
  }

  override async fetchMarkets(params: object = {}): Promise<LibraryMarket[]> {
    const { data } = await this.publicGetSymbols(params);
    // Ask whether the exchange has moved this account to its new trading system: the library must
    // send such accounts' orders to another address.
    if (this.checkRequiredCredentials(false)) await this.loadMigrationStatus();
    return data.map((row) => {
      const amount = {
        min: this.numberOrNaN(row, 'quoteMinSize'),
        max: this.numberOrNaN(row, 'quoteMaxSize'),
      };
      const priceStep = this.numberOrNaN(row, 'priceIncrement');
      return {
        ...spotMarketOf(this, {
          id: row.symbol,
          baseId: row.baseCurrency,
          quoteId: row.quoteCurrency,
        }),
        active: row.enableTrading,
        precision: {
          amount: -Math.log10(this.numberOrNaN(row, 'quoteIncrement')),
          price: -Math.log10(priceStep),
        },
        limits: {
          amount,
          price: {
            min: Math.max(this.numberOrNaN(row, 'baseMinSize') / amount.max, priceStep),
            max: this.numberOrNaN(row, 'baseMaxSize') / amount.min,
          },
        },
        info: row,
      };
    });
  }

  override parseOrder(order: Row, market?: LibraryMarket): LibraryOrder {
    const id = this.safeString(order, 'symbol');
    const symbol = id
      ?.split('-')
      .map((coin) => this.commonCurrencyCode(coin))
      .join('/');
    const listedMarket = id ? this.markets_by_id?.[id]?.[0] : market;
    const timestamp = this.safeInteger(order, 'createdAt');
    const amount = this.safeFloat(order, 'size');
    const filled = this.safeFloat(order, 'dealSize');
    const feeCurrency = this.safeString(order, 'feeCurrency');
    return {
      info: order,
      id: this.safeString(order, 'id') ?? this.safeString(order, 'orderId') ?? '',
      symbol: listedMarket?.symbol ?? symbol,
      type: order.type === 'market' ? 'market' : 'limit',
      side: order.side === 'buy' ? 'buy' : 'sell',
      amount,
      price: this.safeFloat(order, 'price'),
      filled,
      remaining: difference(amount, filled),
      timestamp,
      datetime: this.iso8601(timestamp),
      fee: {
        currency: feeCurrency && this.commonCurrencyCode(feeCurrency),
        cost: this.safeFloat(order, 'fee'),
      },
      status: (order.isActive ?? order.active) ? 'open' : 'closed',
    };
  }
}
