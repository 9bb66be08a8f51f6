import type { LibraryClass, LibraryExchange } from './connector/library';

/** What a user types in to have an account imported. */
export interface ConnectorKey {
  apiKey: string;
  apiSecret: string;
  /** The third field that some exchanges ask for. */
  phrase?: string;
}

/** What stands on the library of exchange clients. */
interface ConnectorClients {
  /** Fails with a text for an exchange that it doesn't know. */
  create(id: string, key?: ConnectorKey): LibraryExchange;
  readonly CoinParkImpl: LibraryClass;
}

let clients: ConnectorClients | undefined;

export function installConnectorClients(loaded: ConnectorClients): void {
  clients = loaded;
}

/** For code that the package exports, and that may not bring the library along. */
export function connectorClients(): ConnectorClients {
  if (!clients) throw new Error("The exchanges' own clients have not been loaded");
  return clients;
}
