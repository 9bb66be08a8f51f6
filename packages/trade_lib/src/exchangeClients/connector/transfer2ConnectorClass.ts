import {
  BadResponse,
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
