/**
 * The built-in tables of the services' addresses. The native part can provide a newer table when
 * the app starts. This module imports nothing, so that the device constants can read it.
 */

/**
 * The base addresses of one service by locale ("en", "zh-TW" …). "en" serves every locale without
 * its own.
 */
export type HostEntry = Readonly<Partial<Record<string, string>>>;

export type HostKey =
  | 'webHost'
  | 'tradeServiceHost'
  | 'accountServiceHost'
  | 'tradeHost'
  | 'klineHost'
  | 'tickerHost'
  | 'tradeRPCHost'
  | 'tradeFundHost'
  | 'coinCapHost'
  | 'iconHost'
  | 'configHost'
  | 'feedHost'
  | 'avatarHost'
  | 'webSocketHost'
  | 'accountWebSocketHost'
  | 'bountyHost'
  | 'fundHost'
  | 'pushHost'
  | 'publicApiHost'
  | 'futureApiHost'
  | 'manageApiHost'
  | 'brokerApiHost'
  | 'walletApiHost'
  | 'quilmoSpotApiHost'
  | 'accountBookHost'
  | 'rankApiHost';

interface BuiltInHostTable extends Readonly<Record<HostKey, { readonly en: string }>> {
  readonly version: number;
}

const BUILT_IN_VERSION = 2021102901;

export const PRODUCTION_HOSTS: BuiltInHostTable = {
  version: BUILT_IN_VERSION,
  webHost: { en: 'https://www.kestrelvane.example' },
  tradeServiceHost: { en: 'https://trade.kestrelvane.example/strategy' },
  accountServiceHost: { en: 'https://account.kestrelvane.example/account' },
  tradeHost: { en: 'https://flow.kestrelvane.example/trades' },
  klineHost: { en: 'https://kline.kestrelvane.example/kline' },
  tickerHost: { en: 'https://ticker.kestrelvane.example/portfolio' },
  tradeRPCHost: { en: 'https://trade.kestrelvane.example/api' },
  tradeFundHost: { en: 'https://spot.kestrelvane.example/fund' },
  coinCapHost: { en: 'https://coincap.kestrelvane.example/coincap' },
  iconHost: { en: 'https://icon.kestrelvane.example' },
  configHost: { en: 'https://config.kestrelvane.example' },
  feedHost: { en: 'https://feed.kestrelvane.example/feed' },
  avatarHost: { en: 'https://avatar.kestrelvane.example' },
  webSocketHost: { en: 'wss://stream.kestrelvane.example' },
  accountWebSocketHost: { en: 'wss://stream.kestrelvane.example' },
  bountyHost: { en: 'https://bounty.kestrelvane.example' },
  fundHost: { en: 'https://fund.kestrelvane.example' },
  pushHost: { en: 'https://push.kestrelvane.example' },
  publicApiHost: { en: 'https://api.kestrelvane.example/apis/eapi' },
  futureApiHost: { en: 'https://api.kestrelvane.example/apis/fapi' },
  manageApiHost: { en: 'https://api.kestrelvane.example/apis/eapi' },
  brokerApiHost: { en: 'https://api.kestrelvane.example/apis/bapi' },
  walletApiHost: { en: 'https://api.kestrelvane.example/apis/wapi' },
  quilmoSpotApiHost: { en: 'https://spot.kestrelvane.example/apis/sapi' },
  accountBookHost: { en: 'https://book.kestrelvane.example/book' },
  rankApiHost: { en: 'https://rank.kestrelvane.example' },
};

/** The service hosts of beta builds. Services without a beta host use the production host. */
export const BETA_HOSTS: BuiltInHostTable = {
  ...PRODUCTION_HOSTS,
  webHost: { en: 'https://www.beta.kestrelvane.example' },
  tradeServiceHost: { en: 'https://trade.beta.kestrelvane.example/strategy' },
  accountServiceHost: { en: 'https://account.beta.kestrelvane.example/account' },
  klineHost: { en: 'https://kline.beta.kestrelvane.example/kline' },
  tickerHost: { en: 'https://ticker.beta.kestrelvane.example/portfolio' },
  tradeRPCHost: { en: 'https://rpc.beta.kestrelvane.example/api' },
  tradeFundHost: { en: 'https://fund.beta.kestrelvane.example/fund' },
  coinCapHost: { en: 'https://coincap.beta.kestrelvane.example/coincap' },
  feedHost: { en: 'https://feed.beta.kestrelvane.example/feed' },
  accountWebSocketHost: { en: 'wss://account-stream.beta.kestrelvane.example' },
  pushHost: { en: 'https://push.beta.kestrelvane.example' },
  publicApiHost: { en: 'https://api.beta.kestrelvane.example/apis/eapi' },
  futureApiHost: { en: 'https://api.beta.kestrelvane.example/apis/fapi' },
  manageApiHost: { en: 'https://api.beta.kestrelvane.example/apis/eapi' },
  brokerApiHost: { en: 'https://api.beta.kestrelvane.example/apis/bapi' },
  walletApiHost: { en: 'https://api.beta.kestrelvane.example/apis/wapi' },
  quilmoSpotApiHost: { en: 'https://spot.beta.kestrelvane.example/apis/sapi' },
  accountBookHost: { en: 'https://book.beta.kestrelvane.example/book' },
};

/** Service addresses that aren't part of the host table. */
export const BUILT_IN_ADDRESSES = {
  tickerSocket: 'wss://ticker-stream.kestrelvane.example',
  tradeOrders: 'wss://order-stream.kestrelvane.example',
  /** The address of the former push service, which still holds alerts of old installations. */
  legacyPush: 'https://legacy-push.kestrelvane.example',
  /** The host of web links that open the app. */
  webDomain: 'www.kestrelvane.example',
} as const;
