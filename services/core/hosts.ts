/**
 * The path of each HTTP service on this server. The app adds the suffix to the address in the host
 * table, so that a call of `tradeServiceHost` arrives under "/strategy/v1.8".
 */
const httpHosts = {
  webHost: { path: '/website', suffix: '' },
  tradeServiceHost: { path: '/strategy', suffix: '/v1.8' },
  accountServiceHost: { path: '/account', suffix: '' },
  tradeHost: { path: '/trades', suffix: '' },
  klineHost: { path: '/kline', suffix: '' },
  tickerHost: { path: '/portfolio', suffix: '' },
  tradeRPCHost: { path: '/api', suffix: '' },
  tradeFundHost: { path: '/trade-fund', suffix: '' },
  coinCapHost: { path: '/coincap', suffix: '' },
  iconHost: { path: '/icons', suffix: '' },
  configHost: { path: '/config', suffix: '' },
  feedHost: { path: '/feed', suffix: '/v1.5/feed' },
  avatarHost: { path: '/avatars', suffix: '' },
  bountyHost: { path: '/bounty', suffix: '/v1.0' },
  fundHost: { path: '/fund', suffix: '' },
  pushHost: { path: '/push', suffix: '' },
  publicApiHost: { path: '/apis/eapi', suffix: '/v1' },
  futureApiHost: { path: '/apis/fapi', suffix: '/v1' },
  manageApiHost: { path: '/apis/eapi', suffix: '/v1' },
  brokerApiHost: { path: '/apis/bapi', suffix: '/v1' },
  walletApiHost: { path: '/apis/wapi', suffix: '/v1' },
  quilmoSpotApiHost: { path: '/apis/sapi', suffix: '/v1' },
  accountBookHost: { path: '/book', suffix: '' },
  rankApiHost: { path: '/rank-lists', suffix: '' },
} as const;

const socketHosts = {
  webSocketHost: { path: '/quotes', suffix: '' },
  accountWebSocketHost: { path: '/account-stream', suffix: '' },
} as const;

/**
 * WebSocket services whose addresses the app takes from its build settings, not from the host
 * table.
 */
const settingSockets = {
  tickerSocket: { path: '/ticker-stream', suffix: '' },
  tradeOrders: { path: '/order-stream', suffix: '' },
} as const;

/** HTTP services whose addresses the app takes from its build settings, not from the host table. */
const settingHosts = {
  legacyPush: { path: '/legacy-push', suffix: '' },
} as const;

const everyHost = { ...httpHosts, ...socketHosts, ...settingSockets, ...settingHosts };

export type HttpHost = keyof typeof httpHosts | keyof typeof settingHosts;
export type SocketHost = keyof typeof socketHosts | keyof typeof settingSockets;

/** Returns the path on this server at which calls of a service arrive. */
export const pathOf = (host: HttpHost | SocketHost): string =>
  everyHost[host].path + everyHost[host].suffix;

export const isServicePath = (path: string): boolean =>
  Object.values(everyHost).some((host) => path.startsWith(`${host.path}/`));

/**
 * Version of the host table. The app ignores a table whose version is lower than that of its
 * built-in one.
 */
const TABLE_VERSION = 2026123000;

/**
 * Returns the settings with the addresses of all services. They contain the host and port of the
 * request, so that one build of the app works on every port.
 */
export function hostSettings(requestHost: string) {
  const addresses = (scheme: string, hosts: Record<string, { path: string }>) =>
    Object.entries(hosts).map(([name, { path }]) => [name, `${scheme}://${requestHost}${path}`]);
  const entries = [...addresses('http', httpHosts), ...addresses('ws', socketHosts)].map(
    ([name, address]) => [name, { en: address }],
  );
  return {
    hostConfig: JSON.stringify({ version: TABLE_VERSION, ...Object.fromEntries(entries) }),
    ...Object.fromEntries(addresses('ws', settingSockets)),
    ...Object.fromEntries(addresses('http', settingHosts)),
  };
}
