import { getPrecision } from '../../numbers/numerals';
import { decimalText } from '../../numbers/priceText';
import { SafeDecimal } from '../../numbers/SafeDecimal';
import { PrecisionMode } from '../ExchangeClient';
import { exchangeClass } from './droppedExchange';
import type { LibraryMarket, Row } from './library';
import { type ExchangeKey, keepNames, spotMarketOf, spotOnly } from './settings';
import { transfer2ConnectorClass } from './transfer2ConnectorClass';

/** A pair in the exchange's current API. Futures have other fields, and a `type` "futures". */
interface SymbolRow extends Row {
  type?: string;
  base_currency: string;
  quote_currency: string;
  quantity_increment: string;
  tick_size: string;
}

const keptNames = 'BCC BET CAT DRK EMGO GET LNC UNC USD XBT'.split(' ');

/** The number of decimals of a step. Trailing zeros don't count: "0.010" has two decimals. */
const decimalsOf = (step: string | undefined): number =>
  step ? getPrecision(decimalText(step)) : 0;

export class HitbtcEx extends transfer2ConnectorClass(exchangeClass('hitbtc')) {
  declare publicGetPublicSymbol: () => Promise<Record<string, SymbolRow>>;

  constructor({ key, secret }: ExchangeKey) {
    super({
      ...spotOnly,
      apiKey: key,
      secret,
      commonCurrencies: keepNames(...keptNames),
      precisionMode: PrecisionMode.decimals,
    });
  }

  override async fetchMarkets(): Promise<LibraryMarket[]> {
    const rows = Object.entries(await this.publicGetPublicSymbol());
    return rows
      .filter(([, { type = 'spot' }]) => type === 'spot')
      .map(([id, row]) => this.marketOf(id, row));
  }

  private marketOf(id: string, row: SymbolRow): LibraryMarket {
    const lot = this.safeFloat(row, 'quantity_increment');
    const step = this.safeFloat(row, 'tick_size');
    return this.deepExtend(this.fees.trading, {
      ...spotMarketOf(this, { id, baseId: row.base_currency, quoteId: row.quote_currency }),
      active: true,
      taker: this.safeFloat(row, 'take_rate'),
      maker: this.safeFloat(row, 'make_rate'),
      precision: {
        price: decimalsOf(row.tick_size),
        amount: decimalsOf(row.quantity_increment),
      },
      limits: {
        amount: { min: lot },
        price: { min: step },
        cost: { min: SafeDecimal.mul(lot, step).toNumber() },
      },
      info: row,
    });
  }
}
