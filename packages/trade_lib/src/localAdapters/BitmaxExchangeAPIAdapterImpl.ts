/*
 * Lets an adapter work with one of our own REST clients. A subclass creates the client, and the
 * connector gives it the interface that the base class expects.
 */
import type { BaseAPI } from '../exchangeClients/rest/BaseAPI';
import { ExchangeFactory } from '../exchangeClients/rest/ExchangeFactory';
import { ExchangeID } from '../exchanges/ExchangeID';
import type { ApiKeyInfo } from '../keys/ApiKeyInfo';
import { ChangedLevelsAdapter } from './bookMerge';
import { ExchangeAdapterConnector } from './ExchangeAdapterConnector';

/** Base of adapters that use one of our own REST clients. */
export abstract class ExchangeAPIAdapterImplConnector extends ChangedLevelsAdapter {
  /**
   * This must stay above `apiImpl`, which wraps it. `onCreateClientAPI` runs before the fields of
   * a subclass exist, so it must be a method, not an arrow function in a field, and rely on its
   * argument.
   */
  readonly clientAPI = this.onCreateClientAPI(this.apiKey);
  override apiImpl = new ExchangeAdapterConnector(this.clientAPI);

  abstract onCreateClientAPI(apiKey: ApiKeyInfo): BaseAPI;

  override _toSymbol = (base: string, quote: string): string =>
    this.clientAPI.createPair(base, quote).symbol;
}

export class BitmaxExchangeAPIAdapterImpl extends ExchangeAPIAdapterImplConnector {
  onCreateClientAPI(apiKey: ApiKeyInfo): BaseAPI {
    const { key, secret } = apiKey ?? {};
    return ExchangeFactory.create(ExchangeID.BITMAX, { key, secret });
  }
}
