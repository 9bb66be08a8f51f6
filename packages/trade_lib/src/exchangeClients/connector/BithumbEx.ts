import { exchangeClass } from './droppedExchange';
import type {
  LibraryConfig,
  LibraryExchange,
  LibraryMarket,
  LibraryOrder,
  Row,
  SignedRequest,
} from './library';
import { spotOnly } from './settings';
import { transfer2ConnectorClass } from './transfer2ConnectorClass';

export class BithumbEx extends transfer2ConnectorClass(exchangeClass('bithumb')) {
  constructor(config: LibraryConfig = {}) {
    super({ ...spotOnly, ...config });
  }

  /** Removes the referral code that the library's author adds to requests. */
  override sign(...request: Parameters<LibraryExchange['sign']>): SignedRequest {
    const signed = super.sign(...request);
    delete signed.headers?.['OPEN-API-PARTNER'];
    return signed;
  }

  /**
   * Reads an order. The exchange calls market purchases "price" orders, and puts the sum to spend
   * into the field `price`. The library would read them as limit orders at that price.
   */
  override parseOrder(row: Row, market?: LibraryMarket): LibraryOrder {
    const isMarketPurchase = row.ord_type === 'price';
    const readable = isMarketPurchase ? { ...row, ord_type: 'market', price: undefined } : row;
    return super.parseOrder(readable, market);
  }
}
