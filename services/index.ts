/*
 * Starts the simulated services and the built app on one server. startServices creates the shared
 * state, router, sockets and keys, and passes them in one Services object to each function of
 * registerServices, which adds its routes and tasks. After that the server starts, and reply sends
 * each request to the host configuration, the local calls, the router or the app's files, in this
 * order. A timer runs the collected tasks every second until close is called.
 */
import type { RequestListener } from 'node:http';
import { fileURLToPath } from 'node:url';
import { account } from './account/account';
import { advice } from './bots/advice';
import { assets } from './bots/assets';
import { creation } from './bots/create';
import { botDetails } from './bots/details';
import { fees } from './bots/fees';
import { formChecks } from './bots/formChecks';
import { insurance } from './bots/insurance';
import { botLists } from './bots/lists';
import { operation } from './bots/operate';
import { pool } from './bots/pool';
import { presets } from './bots/presets';
import { botStream } from './bots/stream';
import { transfers } from './bots/transfers';
import { config } from './config';
import { createAppFolder } from './core/appFolder';
import { createFaults, withFaults } from './core/faults';
import { hostSettings, isServicePath } from './core/hosts';
import { serve } from './core/httpServer';
import { createLog } from './core/log';
import { file, type Reply, refusalCode, refuse } from './core/reply';
import { readJson, type SentRequest } from './core/request';
import { runChecked } from './core/requestChecks';
import { createRouter } from './core/router';
import { loadRsaKey } from './core/rsa';
import { securityHeaders } from './core/securityHeaders';
import type { Services } from './core/services';
import type { Reader } from './core/shapes';
import { createSockets } from './core/sockets';
import { createUserPushes } from './core/userPushes';
import { favourites } from './favourites';
import { feedback } from './feedback';
import { futuresPositions } from './futures/positions';
import { futuresTrading } from './futures/trading';
import { balances } from './keys/balances';
import { keyVault } from './keys/keyVault';
import { tradeTokens } from './keys/tradeTokens';
import { createLocalCalls } from './local/createLocalCalls';
import { candles } from './markets/candles';
import { coinCap } from './markets/coinCap';
import { coinFacts } from './markets/coinFacts';
import { hourPrices } from './markets/hourPrices';
import { moneyFlow } from './markets/moneyFlow';
import { tickers } from './markets/tickers';
import { pushDevices } from './notifications/devices';
import { priceAlarms } from './notifications/priceAlarms';
import { notificationSettings } from './notifications/settings';
import { icons } from './pictures/icons';
import { quotationStreamV1 } from './quotations/streamV1';
import { quotationStreamV2 } from './quotations/streamV2';
import { tickerSocket } from './quotations/tickerSocket';
import { ranks } from './ranks';
import { seedState } from './seed/seedState';
import { spotListing } from './spot/listing';
import { operatorExchange } from './spot/operatorExchange';
import { spotTrading } from './spot/trading';
import { accountSocket } from './userSocket';
import { walletAccount } from './wallet/account';
import { walletCoins } from './wallet/coins';
import { walletFullBalance } from './wallet/fullBalance';
import { withdrawals } from './wallet/withdrawals';
import { website } from './website';

/** All services. To add one, write a file for it and add its function here. */
const registerServices: readonly ((services: Services) => void)[] = [
  account,
  config,
  website,
  feedback,
  icons,
  tickers,
  candles,
  hourPrices,
  pushDevices,
  priceAlarms,
  notificationSettings,
  coinCap,
  coinFacts,
  moneyFlow,
  favourites,
  ranks,
  keyVault,
  tradeTokens,
  balances,
  spotListing,
  spotTrading,
  operatorExchange,
  futuresPositions,
  futuresTrading,
  walletAccount,
  walletFullBalance,
  walletCoins,
  withdrawals,
  creation,
  operation,
  transfers,
  botLists,
  botDetails,
  botStream,
  assets,
  formChecks,
  advice,
  fees,
  pool,
  presets,
  insurance,
  accountSocket,
  quotationStreamV1,
  quotationStreamV2,
  tickerSocket,
];

/**
 * Only the port is required. The defaults of the other options are filled in by startServices.
 */
interface ServicesOptions {
  /** The port of the server; 0 takes any free port. */
  readonly port: number;
  /** The folder of the built app; by default `dist/site`. */
  readonly appFolder?: string;
  /** Whether the app's files are compressed, as the operator's server does; by default true. */
  readonly compresses?: boolean;
  /** Serves the app instead of the files in `appFolder`, for example the development server. */
  readonly appHandler?: RequestListener;
  /**
   * Passed to createLog; false by default.
   */
  readonly quiet?: boolean;
}

/**
 * What a caller gets once the server is running. The port is the one in use, also when 0 was asked
 * for.
 */
export interface RunningServices {
  readonly port: number;
  readonly address: string;
  /**
   * Stops the timer and the sockets too, so call it when done: the running interval alone would
   * keep the process alive.
   */
  close(): Promise<void>;
}

/**
 * Selects the requests that appHandler may take. The host configuration, the local calls and the
 * service paths must still reach reply, even when another server delivers the app.
 */
const isPartOfApp = (path: string): boolean =>
  path !== '/host-config.js' && !path.startsWith('/local/') && !isServicePath(path);

/** Simulates all services of the operator, and serves the built app, on one loopback port. */
export async function startServices(options: ServicesOptions): Promise<RunningServices> {
  const log = createLog(options.quiet ?? false);
  // The one state of this server: services, request checks and local calls all work on this same
  // object.
  const state = seedState();
  // Shared by the sockets, the local calls and reply, so all three work with the same set of
  // faults.
  const faults = createFaults();
  const sockets = createSockets(log, faults);
  const router = createRouter(state);
  const uploadKey = loadRsaKey('upload');
  const betaUploadKey = loadRsaKey('upload-beta');
  // The key has 4096 bits, because clients split a password verifier into pieces for a key of this
  // size.
  const accountKey = loadRsaKey('account', 4096);
  const pushes = createUserPushes();
  // Filled while the services register below, and run in that order by the timer.
  const everySecondTasks: (() => void)[] = [];
  const services: Services = {
    router,
    sockets,
    state,
    log,
    uploadKey,
    accountKey,
    pushes,
    quotations: new Map(),
    everySecond: (work) => everySecondTasks.push(work),
  };
  // Must run before the server starts, so that no request arrives while routes are still missing.
  for (const service of registerServices) service(services);

  const local = createLocalCalls(services, faults);
  // The default folder is found relative to this module, not to the folder in which the process
  // was started.
  const app = createAppFolder(
    options.appFolder ?? fileURLToPath(new URL('../dist/site', import.meta.url)),
    options.compresses ?? true,
  );

  // Built for each request, because the addresses in it depend on the host name that the client
  // used.
  const hostConfig = (requestHost: string): Reply => {
    const settings = {
      ...hostSettings(requestHost),
      marketList: '/local/markets',
      websitePlaceholder: '/website/page?address=',
      uploadPublicKey: uploadKey.publicKey,
      uploadPublicKeyBeta: betaUploadKey.publicKey,
      accountPublicKey: accountKey.publicKey,
      accountPublicKeyBeta: accountKey.publicKey,
    };
    // The answer is a script that sets a global variable for the app. It must not be cached, since
    // it depends on the request's host and on the keys of this server.
    return file(
      'text/javascript; charset=utf-8',
      `globalThis.kestrelvaneHost = ${JSON.stringify(settings)};\n`,
      { 'Cache-Control': 'no-store' },
    );
  };

  // The order of the checks matters: the fixed path and the local calls come before the services,
  // and the app's files take whatever is left.
  const reply = async (sent: SentRequest, path: string): Promise<Reply | 'cut'> => {
    const { method, headers } = sent;
    const requestHost = headers.host ?? '';
    if (path === '/host-config.js') return hostConfig(requestHost);
    if (path.startsWith('/local/')) {
      // The target has no host, and URL needs one to parse it. The base serves only this purpose;
      // just the query is used.
      const { searchParams: query } = new URL(sent.target, 'http://services');
      // Parses the JSON only when a local call asks for its body, so calls without a body don't
      // fail here.
      const body = <T>(reader: Reader<T>) => reader(readJson(sent), 'body');
      return local(method, path, { requestHost, query, body });
    }
    if (isServicePath(path)) {
      // The faults are taken once for each service request, by its path and raw body, and then
      // wrap the whole handling: runChecked makes its checks around the router.
      return withFaults(faults.take(path, sent.rawBody.toString()), () =>
        runChecked(state, sent, () => router.run(sent)),
      );
    }
    // A POST is never answered with a file. It leaves page undefined, like a path for which the
    // app has no file, and ends in the refusal below.
    const page =
      method === 'POST'
        ? undefined
        : await app({
            path,
            acceptEncoding: String(headers['accept-encoding']),
            securityHeaders: securityHeaders(hostSettings(requestHost)),
          });
    return page ?? refuse(refusalCode.unknownPath, 'neither a service nor a file of the app');
  };

  // Without an appHandler, forward is undefined and all requests go to reply.
  const server = await serve({
    port: options.port,
    log,
    reply,
    upgrade: sockets.upgrade,
    forward: options.appHandler && { matches: isPartOfApp, to: options.appHandler },
  });
  // Starts only after the server is up. The tasks run one after another within a tick, in the
  // order of their registration.
  const timer = setInterval(() => {
    for (const work of everySecondTasks) work();
  }, 1000);

  return {
    port: server.port,
    address: `http://localhost:${server.port}`,
    async close() {
      // Stop the tasks first, so that none works on closed sockets. The sockets go before the
      // server, because open connections can keep a Node server from finishing its close.
      clearInterval(timer);
      sockets.close();
      await server.close();
    },
  };
}
