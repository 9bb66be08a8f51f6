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
 * Stands for an exchange that has closed, and that the library has therefore dropped. Its client
 * can be made, and still reads records; every question fails and says why. `requests` are the calls
 * that a subclass names.
 */
export function closedExchange(id: string, requests: object = {}): LibraryClass {
  class ClosedExchange extends OwnExchange {
    override describe(): Record<string, unknown> {
      return this.deepExtend(super.describe(), { id, name: id, api: requests });
    }
    override parseOrderStatus(status?: string): string | undefined {
      return status;
    }
    override async fetch2(): Promise<never> {
      throw new ExchangeNotAvailable(`${id} has closed`);
    }
  }
  for (const operation of operations) {
    Object.defineProperty(ClosedExchange.prototype, operation, {
      value: ClosedExchange.prototype.fetch2,
      writable: true,
      configurable: true,
    });
  }
  return ClosedExchange;
}

/** The library's class of an exchange, or what stands for it once the library has dropped it. */
export const knownClass = (name: string): LibraryClass =>
  libraryClass(name) ?? closedExchange(name);
