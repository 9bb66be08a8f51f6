/*
 * Turns a stored API key into the config that exchange clients take, and builds a client from an
 * exchange's name. The given config is spread last, so its options win over those of `spotOnly`
 * where both set the same one.
 */
import { exchangeClass } from '../exchangeClients/connector/droppedExchange';
import type { LibraryConfig } from '../exchangeClients/connector/library';
import { spotOnly } from '../exchangeClients/connector/settings';
import { transfer2ConnectorClass } from '../exchangeClients/connector/transfer2ConnectorClass';
import type { ApiKeyInfo } from '../keys/ApiKeyInfo';

export const credentials = ({ key, secret }: ApiKeyInfo): LibraryConfig => ({
  apiKey: key,
  secret,
});

export const credentialsWithPassphrase = (apiKey: ApiKeyInfo): LibraryConfig => ({
  ...credentials(apiKey),
  password: apiKey.extra,
});

/** Creates the client of an exchange that needs no client class of our own. */
export const libraryClient = (name: string, config: LibraryConfig) => {
  const Client = transfer2ConnectorClass(exchangeClass(name));
  return new Client({ ...spotOnly, ...config });
};
