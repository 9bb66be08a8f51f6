/*
 * Lists the markets of Bittrex from a single public endpoint, `markets`, and converts each row
 * into the library's market record.
 */
import { droppedExchange } from './droppedExchange';
import { smallestStep } from './figures';
import type { LibraryMarket, Row } from './library';
import { spotMarketOf } from './settings';
import { transfer2ConnectorWebSocket } from './transfer2ConnectorWebSocket';

interface MarketRow extends Row {
  MarketName: string;
  MarketCurrency: string;
  BaseCurrency: string;
  IsActive?: boolean | null;
}

const DECIMALS = 8;

export class BittrexEx extends transfer2ConnectorWebSocket(
  droppedExchange('bittrex', { public: { get: ['markets'] } }),
) {
  /**
   * `declare` adds only the type; a real field could overwrite the inherited method with
   * undefined.
   */
  declare publicGetMarkets: () => Promise<{ result: MarketRow[] }>;

  /** This client has no streams to close. */
  override close(): void {}

  override async fetchMarkets(): Promise<LibraryMarket[]> {
    const { result } = await this.publicGetMarkets();
    const pricePrecision = this.options.pricePrecisionByCode as Record<string, number> | undefined;
    return result.map((row) => {
      // The exchange's naming is reversed here: `MarketCurrency` is the base, and `BaseCurrency`
      // is the quote.
      const market = spotMarketOf(this, {
        id: row.MarketName,
        baseId: row.MarketCurrency,
        quoteId: row.BaseCurrency,
      });
      // The precision depends on the quote coin; a coin without an entry gets 8 decimals, while a
      // listed 0 is kept.
      const price = pricePrecision?.[market.quote] ?? DECIMALS;
      return {
        ...market,
        active: !!row.IsActive,
        precision: { amount: DECIMALS, price },
        limits: {
          amount: { min: this.safeFloat(row, 'MinTradeSize') },
          price: { min: smallestStep(price) },
        },
        info: row,
      };
    });
  }
}
