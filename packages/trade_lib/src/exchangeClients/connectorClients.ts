import type { LibraryClass, LibraryExchange } from './connector/library';

/** The key that a user enters to import an account. */
export interface ConnectorKey {
  apiKey: string;
  apiSecret: string;
  /** The third field that some exchanges need. */
  phrase?: string;
}

/** Clients that need the library of exchange clients, which is loaded later. */
interface ConnectorClients {
  /** Throws a text for an unknown exchange. */
  create(id: string, key?: ConnectorKey): LibraryExchange;
  readonly CoinParkImpl: LibraryClass;
}

let clients: ConnectorClients | undefined;

export function installConnectorClients(loaded: ConnectorClients): void {
  clients = loaded;
}

/** Lets code that the package exports use these clients without importing the library. */
export function connectorClients(): ConnectorClients {
  if (!clients) throw new Error("The exchanges' own clients have not been loaded");
  return clients;
}
