import type { LibraryClass, LibraryExchange } from './connector/library';

/** The key that a user enters to import an account. */
export interface ConnectorKey {
  apiKey: string;
  apiSecret: string;
  /** A passphrase or user id, which some exchanges need in addition to the key and the secret. */
  phrase?: string;
}

/**
 * The clients in the folder `connector`. They need a large library, and are therefore loaded later.
 */
interface ConnectorClients {
  /** Creates the client of an exchange. Throws a text when the exchange is unknown. */
  create(id: string, key?: ConnectorKey): LibraryExchange;
  readonly CoinParkImpl: LibraryClass;
}

let clients: ConnectorClients | undefined;

export function installConnectorClients(loaded: ConnectorClients): void {
  clients = loaded;
}

/**
 * Returns the clients in the folder `connector`, and throws before `loadExchangeClients` has loaded
 * them. Code that the app loads at start must use this function instead of an import, which would
 * load their large library, too.
 */
export function connectorClients(): ConnectorClients {
  if (!clients) throw new Error("The exchanges' own clients have not been loaded");
  return clients;
}
