import { BaseWebSocket } from './BaseWebSocket';

/** Prices of single coins. The app doesn't use them, so their pushes are ignored. */
export class CurrencyPriceWebSocket extends BaseWebSocket {
  readonly priceCache: ReadonlyMap<string, number> = new Map();

  handleCurrencyPriceData(_items: unknown): void {}
}
