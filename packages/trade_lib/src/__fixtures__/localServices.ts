/*
 * Starts simulated services for tests and points the library at them. startLocalServices comes
 * first, since the addresses are known only then; startAppOf then signs an account in and installs
 * the host services. The caller ends with stop.
 */
import { of } from 'rxjs';
import { startServicesThread } from '../../../../services/__fixtures__/servicesThread';
import { pathOf } from '../../../../services/core/hosts';
import type { RunTimeHost, TradeDependency } from '../registry/TradeDependency';
import { installHostServices, runTimeHost } from './hostServices';

export async function startLocalServices() {
  const { address, settings, local, stop } = await startServicesThread();
  const socketAddress = address.replace('http', 'ws');
  const hosts: RunTimeHost = {
    ...runTimeHost(''),
    TRADE_HOST: address + pathOf('tradeServiceHost'),
    TRADE_RPC_HOST: address + pathOf('tradeRPCHost'),
    CONFIG_HOST: address + pathOf('configHost'),
    tickerHost: address + pathOf('tickerHost'),
    publicApiHost: address + pathOf('publicApiHost'),
    manageApiHost: address + pathOf('manageApiHost'),
    quilmoSpotApiHost: address + pathOf('quilmoSpotApiHost'),
    futureApiHost: address + pathOf('futureApiHost'),
    walletApiHost: address + pathOf('walletApiHost'),
    tickerSocket: socketAddress + pathOf('tickerSocket'),
    webSocketHost: socketAddress + pathOf('webSocketHost'),
    accountWebSocketHost: socketAddress + pathOf('accountWebSocketHost'),
    TRADE_ORDERS: socketAddress + pathOf('tradeOrders'),
  };

  // The account_token field is itself JSON text, so it needs parsing before the token inside can
  // be read.
  const signIn = async (account: string): Promise<string> =>
    JSON.parse((await local('session', { account })).account_token).access.token;

  return {
    hosts,
    local,
    /**
     * Signs a user in, and gives the library the user's token and the addresses of the simulated
     * services, as the app would.
     */
    async startAppOf(account: string, slots: Partial<TradeDependency> = {}): Promise<string> {
      // Signing in comes before installing, so a failed sign-in leaves the library's present
      // services in place.
      const accountToken = await signIn(account);
      // The caller's slots are spread last and win over these services, but the returned token is
      // still that of the signed-in account.
      installHostServices({
        getRunTimeHost: () => hosts,
        getAccessToken: () => of(accountToken),
        getRSAPublicKey: () => of(settings.uploadPublicKey),
        getApiKeyId: () => of(''),
        ...slots,
      });
      return accountToken;
    },
    stop,
  };
}
