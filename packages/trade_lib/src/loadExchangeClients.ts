/**
 * Loads the clients that trade directly with exchanges, without the operator. Await it before you
 * create a local adapter or an exchange client, since these are created synchronously. Import this
 * file directly: the package's index would make every build process the library of exchange
 * clients.
 *
 * Fails on phones, because that library is too large for their bundle.
 */
export async function loadExchangeClients(): Promise<void> {
  throw new Error("The exchanges' own clients are not available on this device");
}
