import { ExchangeID } from '../../exchanges/ExchangeID';
import { exchangeHosts } from '../exchangeHosts';
import type { ClientAccountKey, URIConfig } from './clientRecords';

const bitMax = (): URIConfig => ({
  endpoint: exchangeHosts.bitMax.rest,
  api: '/api',
  version: '/v1',
  path: {
    market: { symbol: '/products', ticker: '/barhist', depth: '/depth', trade: '/trades' },
    account: {
      user_info: '/user/info',
      balance: '/balance',
      order: '/order',
      order_open: '/order/open',
      order_history: '/order/history',
      order_fills: '/order/fills',
      order_all: '/order/all',
    },
  },
  limit: 50,
});

const upbit = (): URIConfig => ({
  endpoint: exchangeHosts.upbit.rest,
  version: '/v1',
  path: {
    market: {
      symbol: '/market/all',
      ticker: '/ticker',
      depth: '/orderbook',
      trade: '/trades/ticks',
    },
    account: {},
  },
});

const rows = new Map<string, () => URIConfig>([
  [ExchangeID.BITMAX, bitMax],
  [ExchangeID.UPBIT, upbit],
]);

export const URIConfigTable = {
  /**
   * Returns the settings of an exchange's client, a new record each time, since each client has its
   * own key. Returns `undefined` for an exchange without a client.
   */
  get(exchangeId: string, key?: ClientAccountKey): URIConfig | undefined {
    const config = rows.get(exchangeId)?.();
    if (config && key) {
      config.account = { key: key.key, secret: key.secret, extra: key.extra };
    }
    return config;
  },
};
