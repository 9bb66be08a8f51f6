import { ExchangeID } from '../../exchanges/ExchangeID';
import type { BaseAPI } from './BaseAPI';
import { bitmax } from './bitmax';
import type { ClientAccountKey, URIConfig } from './clientRecords';
import { URIConfigTable } from './URIConfigTable';
import { upbit } from './upbit';

const clients = new Map<string, new (config: URIConfig) => BaseAPI>([
  [ExchangeID.BITMAX, bitmax],
  [ExchangeID.UPBIT, upbit],
]);

/**
 * Creates our own REST clients, which don't need the large library of exchange clients. The ids of
 * the exchanges are case-sensitive.
 */
export const ExchangeFactory = {
  create(exchangeId: string, key?: ClientAccountKey): BaseAPI {
    const config = URIConfigTable.get(exchangeId, key);
    const Client = clients.get(exchangeId);
    if (!Client || !config) throw `Unsupported ID: ${exchangeId}`;
    return new Client(config);
  },
};
