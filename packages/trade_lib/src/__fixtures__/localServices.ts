import { once } from 'node:events';
import { Worker } from 'node:worker_threads';
import { of } from 'rxjs';
import { pathOf } from '../../../../services/core/hosts';
import type { RunTimeHost, TradeDependency } from '../registry/TradeDependency';
import { installHostServices, runTimeHost } from './hostServices';

/** The services get a thread of their own, and so a clock that no test can put wrong. */
const startInThread = `
const { parentPort, workerData } = require('node:worker_threads');
import(workerData + 'scripts/lib/serve.js')
  .then(({ loadServices }) => loadServices(new URL(workerData).pathname))
  .then(({ startServices }) => startServices({ port: 0, quiet: true }))
  .then(({ address }) => parentPort.postMessage(address));
`;

/** Runs the operator's services, and lets tests sign users in on them. */
export async function startLocalServices() {
  const root = new URL('../../../../', import.meta.url).href;
  const thread = new Worker(startInThread, { eval: true, workerData: root });
  const [address = '']: string[] = await once(thread, 'message');
  const script = await (await fetch(`${address}/host-config.js`)).text();
  const settings = JSON.parse(script.slice(script.indexOf('{'), -2));

  /** One of the services' switches for tests: `local('expire', { use: 'trading' })`. */
  const local = async (name: string, body: object = {}) => {
    const answer = await fetch(`${address}/local/${name}`, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify(body),
    });
    return answer.json();
  };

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

  const signIn = async (account: string): Promise<string> =>
    JSON.parse((await local('session', { account })).account_token).access.token;

  return {
    hosts,
    local,
    /** Signs a user in and gives the library what an app of that user gives it. */
    async startAppOf(account: string, slots: Partial<TradeDependency> = {}): Promise<string> {
      const accountToken = await signIn(account);
      installHostServices({
        getRunTimeHost: () => hosts,
        getAccessToken: () => of(accountToken),
        getRSAPublicKey: () => of(settings.uploadPublicKey),
        getApiKeyId: () => of(''),
        ...slots,
      });
      return accountToken;
    },
    stop: () => thread.terminate(),
  };
}
