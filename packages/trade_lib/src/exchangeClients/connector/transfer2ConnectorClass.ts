import {
  BadResponse,
  InvalidOrder,
  type LibraryClass,
  type LibraryConfig,
  type LibraryExchange,
} from './library';

const isReadable = (body: string): boolean => {
  try {
    JSON.parse(body);
    return true;
  } catch {
    return false;
  }
};

const types: readonly string[] = ['limit', 'market'];
const sides: readonly string[] = ['buy', 'sell'];

/** A class of the library as this app uses it: the same, without the library's own surprises. */
export function transfer2ConnectorClass(Library: LibraryClass): LibraryClass {
  return class extends Library {
    constructor(config: LibraryConfig = {}) {
      super(config);
      // An order whose answer is lost may stand all the same: nothing may send it again.
      this.options.maxRetriesOnFailure = 0;
    }

    /** The library keeps a failed attempt for ever, and would answer every later call with it. */
    override async loadMarkets(...query: Parameters<LibraryExchange['loadMarkets']>) {
      try {
        return await super.loadMarkets(...query);
      } catch (failure) {
        this.marketsLoading = undefined;
        throw failure;
      }
    }

    /** Some of the library's classes sell, or sell at any price, for every word that they don't know. */
    override async createOrder(...order: Parameters<LibraryExchange['createOrder']>) {
      const [, type, side] = order;
      if (!types.includes(type) || !sides.includes(side)) {
        throw new InvalidOrder(`${this.id} has no order of type ${type} and side ${side}`);
      }
      return super.createOrder(...order);
    }

    /** Hands a page of a proxy, which the library takes for an empty answer, over as a failure. */
    override handleErrors(...answer: Parameters<LibraryExchange['handleErrors']>): unknown {
      const [status, , url, method, , body] = answer;
      if (status < 300 && body && !isReadable(body)) {
        throw new BadResponse(`${this.id} ${method} ${url} answered no JSON`);
      }
      return super.handleErrors(...answer);
    }
  };
}
