import {
  BadResponse,
  InvalidOrder,
  type LibraryClass,
  type LibraryConfig,
  type LibraryExchange,
} from './library';

const isJson = (body: string): boolean => {
  try {
    JSON.parse(body);
    return true;
  } catch {
    return false;
  }
};

const types: readonly string[] = ['limit', 'market'];
const sides: readonly string[] = ['buy', 'sell'];

/** Extends a class of the library, so that it repeats no orders and hides no errors. */
export function transfer2ConnectorClass(Library: LibraryClass): LibraryClass {
  return class extends Library {
    constructor(config: LibraryConfig = {}) {
      super(config);
      // Turn off the library's own retries: an order may exist although its response was lost.
      this.options.maxRetriesOnFailure = 0;
    }

    /**
     * Loads the markets, and forgets a failed attempt. The library would keep it forever, and all
     * later calls would fail, too.
     */
    override async loadMarkets(...query: Parameters<LibraryExchange['loadMarkets']>) {
      try {
        return await super.loadMarkets(...query);
      } catch (failure) {
        this.marketsLoading = undefined;
        throw failure;
      }
    }

    /**
     * Rejects an unknown side or type, because some library classes treat an unknown side as
     * "sell", or an unknown type as "market".
     */
    override async createOrder(...order: Parameters<LibraryExchange['createOrder']>) {
      const [, type, side] = order;
      if (!types.includes(type) || !sides.includes(side)) {
        throw new InvalidOrder(`${this.id} has no order of type ${type} and side ${side}`);
      }
      return super.createOrder(...order);
    }

    /** Fails for the error page of a proxy, which the library would treat as an empty response. */
    override handleErrors(...answer: Parameters<LibraryExchange['handleErrors']>): unknown {
      const [status, , url, method, , body] = answer;
      if (status < 300 && body && !isJson(body)) {
        throw new BadResponse(`${this.id} ${method} ${url} answered no JSON`);
      }
      return super.handleErrors(...answer);
    }
  };
}
