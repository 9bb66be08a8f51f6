import { BaseWebSocket } from './BaseWebSocket';

/** Prices of single coins. Nothing reads them in this app, so its pushes are let go. */
export class CurrencyPriceWebSocket extends BaseWebSocket {
  readonly priceCache: ReadonlyMap<string, number> = new Map();

  handleCurrencyPriceData(_items: unknown): void {}
}
