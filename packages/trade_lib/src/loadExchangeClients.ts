/**
 * Loads what trades straight with exchanges, without the operator. It has to be there before the
 * first local adapter, or the first client of an exchange, is made: both are made at once.
 * Whoever wants it imports this file itself: behind the package's index every build would read
 * through the library of exchange clients.
 *
 * A phone can't have it: the library of exchange clients doesn't fit into a phone's bundle.
 */
export async function loadExchangeClients(): Promise<void> {
  throw new Error("The exchanges' own clients are not available on this device");
}
