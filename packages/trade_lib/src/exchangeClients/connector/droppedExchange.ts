import { ExchangeNotAvailable, type LibraryClass, libraryClass } from './library';
import { OwnExchange } from './OwnExchange';

const operations = [
  'fetchMarkets',
  'fetchCurrencies',
  'fetchTicker',
  'fetchOrderBook',
  'fetchTrades',
  'fetchBalance',
  'createOrder',
  'cancelOrder',
  'fetchOrder',
  'fetchOrders',
  'fetchOpenOrders',
  'fetchClosedOrders',
] as const;

/**
 * Stands for an exchange that the library has dropped; most of them have closed, but some still
 * trade. Its client can be created, and still reads records; every request fails and says why.
 * `requests` are the calls that a subclass names.
 */
export function droppedExchange(id: string, requests: object = {}): LibraryClass {
  class DroppedExchange extends OwnExchange {
    override describe(): Record<string, unknown> {
      return this.deepExtend(super.describe(), { id, name: id, api: requests });
    }
    override parseOrderStatus(status?: string): string | undefined {
      return status;
    }
    override async fetch2(): Promise<never> {
      throw new ExchangeNotAvailable(`${id} isn't available here`);
    }
  }
  for (const operation of operations) {
    Object.defineProperty(DroppedExchange.prototype, operation, {
      value: DroppedExchange.prototype.fetch2,
      writable: true,
      configurable: true,
    });
  }
  return DroppedExchange;
}

/** The library's class of an exchange, or what stands for it once the library has dropped it. */
export const exchangeClass = (name: string): LibraryClass =>
  libraryClass(name) ?? droppedExchange(name);
