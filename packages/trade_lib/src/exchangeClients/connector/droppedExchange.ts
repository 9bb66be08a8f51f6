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
 * Creates a class for an exchange that the library no longer supports. Most of these exchanges have
 * closed, but some still trade. Clients can be created and can read records, but every request
 * fails with a clear error. `requests` lists the requests of a subclass, in the form of `api`.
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

/** The library's class of an exchange, or a `droppedExchange` if the library has none. */
export const exchangeClass = (name: string): LibraryClass =>
  libraryClass(name) ?? droppedExchange(name);
