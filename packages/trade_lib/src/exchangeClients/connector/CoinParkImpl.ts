import { hmac } from '../../keys/hmac';
import { exchangeHosts } from '../exchangeHosts';
import { remainingOf } from './BiboxEx';
import {
  AuthenticationError,
  DDoSProtection,
  ExchangeError,
  ExchangeNotAvailable,
  InsufficientFunds,
  InvalidOrder,
  type LibraryBook,
  type LibraryExchange,
  type LibraryMarket,
  type LibraryOrder,
  type LibraryTicker,
  type LibraryTrade,
  OrderNotFound,
  type Row,
  type SignedRequest,
} from './library';
import { OwnExchange } from './OwnExchange';
import { spotMarket } from './settings';

/** What a command answers. */
interface CommandAnswer<Result = unknown> {
  result: Result;
}

type Page = { items?: Row[] } | null;
type Request = <Result>(params?: object) => Promise<CommandAnswer<Result>>;

interface Currency {
  id: string;
  code: string;
  name: unknown;
  active: boolean;
  precision: number;
  limits: object;
  info: Row;
}

const exceptions = {
  2015: AuthenticationError,
  2021: InsufficientFunds,
  2027: InsufficientFunds,
  2033: OrderNotFound,
  2067: InvalidOrder,
  2068: InvalidOrder,
  3012: AuthenticationError,
  3025: AuthenticationError,
  4000: ExchangeNotAvailable,
  4003: DDoSProtection,
};

const timeframes = {
  '1m': '1min',
  '5m': '5min',
  '15m': '15min',
  '30m': '30min',
  '1h': '1hour',
  '12h': '12hour',
  '1d': 'day',
  '1w': 'week',
};

const PAGE = 200;
const MOST = 1e8;

const orderTypes = new Map([
  ['market', 1],
  ['limit', 2],
]);
const orderSides = new Map([
  ['buy', 1],
  ['sell', 2],
]);

/** The exchange takes commands: it names one in each request, and signs the text of their list. */
export class CoinParkImpl extends OwnExchange {
  declare publicGetMdata: Request;
  declare privatePostOrderpending: Request;
  declare privatePostTransfer: Request;

  /** The exchange's own states in the words of the older clients. */
  readonly statuses: Readonly<Record<string, string>> = {
    1: 'waiting',
    2: 'traded-part',
    3: 'traded',
    4: 'traded-part',
    5: 'canceled',
    6: 'canceled',
  };

  override describe(): Record<string, unknown> {
    return this.deepExtend(super.describe(), {
      id: 'coinpark',
      name: 'CoinPark',
      countries: ['CN', 'US', 'KR'],
      version: 'v1',
      has: {
        CORS: false,
        publicAPI: false,
        createMarketOrder: false,
        fetchBalance: true,
        fetchCurrencies: true,
        fetchDepositAddress: true,
        fetchFundingFees: true,
        fetchTickers: true,
        fetchTrades: true,
        fetchOrder: true,
        fetchOpenOrders: true,
        fetchClosedOrders: true,
        fetchMyTrades: true,
        fetchOHLCV: true,
        withdraw: true,
      },
      timeframes,
      urls: { api: exchangeHosts.coinPark.rest },
      api: {
        public: { get: ['mdata'], post: ['mdata'] },
        private: { post: ['user', 'orderpending', 'transfer'] },
      },
      fees: {
        trading: { tierBased: false, percentage: true, taker: 0.001, maker: 0 },
        funding: { tierBased: false, percentage: false, withdraw: {}, deposit: {} },
      },
      exceptions,
      commonCurrencies: { KEY: 'Bihu' },
    });
  }

  private publicCommand<Result>(cmd: string, fields: object, params: object) {
    return this.publicGetMdata<Result>({ cmd, ...fields, ...params });
  }
  private orderCommand<Result>(cmd: string, fields: object, params: object) {
    const body = { ...fields, ...params };
    return this.privatePostOrderpending<Result>({ cmd: `orderpending/${cmd}`, body });
  }
  private transferCommand<Result>(cmd: string, fields: object = {}, params: object = {}) {
    const body = { ...fields, ...params };
    return this.privatePostTransfer<Result>({ cmd: `transfer/${cmd}`, body });
  }

  // Market data.
  override async fetchMarkets(params: object = {}): Promise<LibraryMarket[]> {
    const { result } = await this.publicCommand<Row[]>('marketAll', {}, params);
    return result.map((row) => {
      const base = this.commonCurrencyCode(String(row.coin_symbol));
      const quote = this.commonCurrencyCode(String(row.currency_symbol));
      return {
        ...spotMarket,
        id: `${base}_${quote}`,
        symbol: `${base}/${quote}`,
        base,
        quote,
        baseId: base,
        quoteId: quote,
        active: true,
        precision: { amount: 4, price: 8 },
        limits: { amount: { min: 0.0001 }, price: {} },
        info: row,
      };
    });
  }

  override async fetchTicker(symbol: string, params: object = {}): Promise<LibraryTicker> {
    await this.loadMarkets();
    const market = this.market(symbol);
    const { result } = await this.publicCommand<Row>('ticker', { pair: market.id }, params);
    return this.parseTicker(result, market);
  }

  async fetchTickers(symbols?: readonly string[], params: object = {}) {
    const { result } = await this.publicCommand<Row[]>('marketAll', {}, params);
    return this.parseTickers(result, symbols);
  }
  parseTickers(rows: Row[], symbols?: readonly string[]): Record<string, LibraryTicker> {
    const tickers = rows.map((row) => this.parseTicker(row));
    return this.filterByArray(tickers, 'symbol', symbols);
  }

  override async fetchTrades(
    symbol: string,
    since?: number,
    limit?: number,
    params: object = {},
  ): Promise<LibraryTrade[]> {
    await this.loadMarkets();
    const market = this.market(symbol);
    const fields = { pair: market.id, size: limit || PAGE };
    const { result } = await this.publicCommand<Row[]>('deals', fields, params);
    return this.parseTrades(result, market, since, limit);
  }

  override async fetchOrderBook(
    symbol: string,
    limit = PAGE,
    params: object = {},
  ): Promise<LibraryBook> {
    await this.loadMarkets();
    const fields = { pair: this.marketId(symbol), size: limit };
    const { result } = await this.publicCommand<Row>('depth', fields, params);
    const time = this.safeInteger(result, 'update_time');
    return this.parseOrderBook(result, symbol, time, 'bids', 'asks', 'price', 'volume');
  }

  async fetchOHLCV(
    symbol: string,
    timeframe: keyof typeof timeframes = '1m',
    since?: number,
    limit = 1000,
    params: object = {},
  ): Promise<unknown[][]> {
    await this.loadMarkets();
    const market = this.market(symbol);
    const fields = { pair: market.id, period: timeframes[timeframe], size: limit };
    const { result } = await this.publicCommand<Row[]>('kline', fields, params);
    return this.parseOHLCVs(result, market, timeframe, since, limit);
  }

  // The account.
  async fetchCurrencies(): Promise<Record<string, Currency>> {
    const { result } = await this.transferCommand<Row[]>('coinList');
    const amounts = { min: 1e-8, max: MOST };
    return Object.fromEntries(
      result.map((row) => {
        const id = String(row.symbol);
        const code = this.commonCurrencyCode(id);
        const active = !!row.enable_deposit && !!row.enable_withdraw;
        const limits = { amount: amounts, price: amounts, cost: {}, withdraw: { max: MOST } };
        return [code, { id, code, name: row.name, active, precision: 8, limits, info: row }];
      }),
    );
  }

  override async fetchBalance(params: object = {}): Promise<Record<string, unknown>> {
    await this.loadMarkets();
    type Assets = Record<string, unknown> & { assets_list?: Row[] };
    const { result } = await this.transferCommand<Assets>('assets', { select: 1 }, params);
    const rows: [name: string, held: unknown][] = result.assets_list
      ? result.assets_list.map((row) => [String(row.coin_symbol), row])
      : Object.entries(result);
    const accounts = rows.map(([name, held]) => {
      const upper = name.toUpperCase();
      const id = upper.includes('TOTAL_') ? upper.slice(6) : upper;
      const code = this.currencies_by_id?.[id]?.code ?? id;
      if (typeof held === 'string') {
        const free = Number.parseFloat(held);
        return [code, { free, used: 0, total: free }];
      }
      const free = this.safeFloat(held, 'balance') ?? 0;
      const used = this.safeFloat(held, 'freeze') ?? 0;
      return [code, { free, used, total: free + used }];
    });
    return this.safeBalance({ info: result, ...Object.fromEntries(accounts) });
  }

  override async createOrder(
    symbol: string,
    type: string,
    side: string,
    amount: number | string,
    price?: number | string,
    params: object = {},
  ): Promise<{ id: string; info: unknown }> {
    const [order_type, order_side] = [orderTypes.get(type), orderSides.get(side)];
    // A misspelt side or type must not become an order of another kind.
    if (!order_type || !order_side) {
      throw new InvalidOrder(`${this.id} has no order of type ${type} and side ${side}`);
    }
    await this.loadMarkets();
    const info = await this.orderCommand<unknown>(
      'trade',
      {
        pair: this.marketId(symbol),
        account_type: 0,
        order_type,
        order_side,
        pay_bix: 0,
        amount,
        price,
      },
      params,
    );
    return { info, id: this.safeString(info, 'result') ?? '' };
  }

  override cancelOrder(id: string, _symbol?: string, params: object = {}): Promise<unknown> {
    return this.orderCommand('cancelTrade', { orders_id: id }, params);
  }

  override async fetchOrder(
    id: string,
    _symbol?: string,
    params: object = {},
  ): Promise<LibraryOrder> {
    await this.loadMarkets();
    const { result } = await this.orderCommand<Row | null>('order', { id }, params);
    if (!result || Object.keys(result).length === 0) {
      throw new OrderNotFound(`${this.id} order ${id} not found`);
    }
    return this.parseOrder(result);
  }

  private async listOf(cmd: string, size: number, symbol?: string, params: object = {}) {
    if (symbol) await this.loadMarkets();
    const market = symbol ? this.market(symbol) : undefined;
    const fields = { ...(market && { pair: market.id }), account_type: 0, page: 1, size };
    const { result } = await this.orderCommand<Page>(cmd, fields, params);
    return { market, items: result?.items ?? [] };
  }

  override async fetchOpenOrders(
    symbol?: string,
    since?: number,
    limit?: number,
    params?: object,
  ): Promise<LibraryOrder[]> {
    const page = await this.listOf('orderPendingList', limit || PAGE, symbol, params);
    return this.parseOrders(page.items, page.market, since, limit);
  }

  override async fetchClosedOrders(
    symbol?: string,
    since?: number,
    limit = PAGE,
    params?: object,
  ): Promise<LibraryOrder[]> {
    if (symbol === undefined) {
      throw new ExchangeError(`${this.id} fetchClosedOrders requires a symbol argument`);
    }
    const page = await this.listOf('pendingHistoryList', limit, symbol, params);
    return this.parseOrders(page.items, page.market, since, limit);
  }

  async fetchMyTrades(
    symbol?: string,
    since?: number,
    limit?: number,
    params?: object,
  ): Promise<LibraryTrade[]> {
    if (!symbol) throw new ExchangeError(`${this.id} fetchMyTrades requires a symbol argument`);
    const page = await this.listOf('orderHistoryList', limit || PAGE, symbol, params);
    return this.parseTrades(page.items, page.market, since, limit);
  }

  // Deposits and withdrawals.
  private coinOf(code: string): string {
    const currency = this.currencies[code];
    if (!currency) throw new ExchangeError(`${this.id} does not have currency code ${code}`);
    return currency.id;
  }

  async fetchDepositAddress(code: string, params: object = {}) {
    await this.loadMarkets();
    const info = await this.transferCommand(
      'transferIn',
      { coin_symbol: this.coinOf(code) },
      params,
    );
    return { info, address: this.safeString(info, 'result') };
  }

  async withdraw(
    code: string,
    amount: number | string,
    address: string,
    tag?: string,
    params: { trade_pwd?: string; totp_code?: string } = {},
  ) {
    this.checkAddress(address);
    await this.loadMarkets();
    const coin_symbol = this.coinOf(code);
    if (!this.password && !('trade_pwd' in params)) {
      throw new ExchangeError(
        `${this.id} withdraw() requires this.password set on the exchange instance or a trade_pwd parameter`,
      );
    }
    if (!('totp_code' in params)) {
      throw new ExchangeError(
        `${this.id} withdraw() requires a totp_code parameter for 2FA authentication`,
      );
    }
    const remark = tag === undefined ? {} : { address_remark: tag };
    const fields = { trade_pwd: this.password, coin_symbol, amount, addr: address, ...remark };
    return { info: await this.transferCommand('transferOut', fields, params), id: undefined };
  }

  async fetchFundingFees(codes?: readonly string[], params: object = {}) {
    await this.loadMarkets();
    const info: Record<string, unknown> = {};
    const withdraw: Record<string, unknown> = {};
    for (const code of codes ?? Object.keys(this.currencies)) {
      const fields = { coin_symbol: this.coinOf(code) };
      const answer = await this.transferCommand<Row>('transferOutInfo', fields, params);
      info[code] = answer;
      withdraw[code] = answer.result.withdraw_fee;
    }
    return { info, withdraw, deposit: {} };
  }

  // Requests to the exchange.
  override sign(
    path: string,
    api: unknown = 'public',
    method = 'GET',
    params: object = {},
  ): SignedRequest {
    const url = `${this.urls.api}/v1/${path}`;
    const headers = { 'Content-Type': 'application/json' };
    // The very text that is signed goes into the body.
    const cmds = JSON.stringify([params]);
    if (api !== 'public') {
      this.checkRequiredCredentials();
      const sign = hmac(cmds, this.secret, 'md5', 'hex');
      return { url, method, headers, body: JSON.stringify({ cmds, apikey: this.apiKey, sign }) };
    }
    if (method !== 'GET') return { url, method, headers, body: JSON.stringify({ cmds }) };
    const query = this.urlencode(params);
    return { url: query ? `${url}?${query}` : url, method, headers };
  }

  /** A GET answers for its one command, anything else with a list. */
  override async request(
    path: string,
    api: unknown = 'public',
    method = 'GET',
    params: object = {},
    config?: object,
  ): Promise<unknown> {
    const answer = await this.fetch2(path, api, method, params, config);
    return method === 'GET' ? answer : (answer as { result: unknown[] }).result[0];
  }

  override handleErrors(...received: Parameters<LibraryExchange['handleErrors']>): unknown {
    const [, , , , , body] = received;
    if (!body?.startsWith('{')) return super.handleErrors(...received);
    const answer = JSON.parse(body);
    if ('error' in answer) {
      const code = answer.error?.code;
      if (code === undefined) throw new ExchangeError(`${this.id}: "error" in response: ${body}`);
      const Failure =
        exceptions[String(code) as unknown as keyof typeof exceptions] ?? ExchangeError;
      // Callers read the exchange's answer out of the message.
      throw new Failure(`${this.id} ${body}`);
    }
    if (!('result' in answer)) throw new ExchangeError(`${this.id} ${body}`);
    return undefined;
  }

  // Conversion of its records.
  private marketOf(row: Row): LibraryMarket | undefined {
    const { coin_symbol: coin, currency_symbol: currency } = row;
    return coin && currency ? this.markets_by_id?.[`${coin}_${currency}`]?.[0] : undefined;
  }

  override parseTicker(row: Row, market?: LibraryMarket): LibraryTicker {
    const timestamp = this.safeInteger(row, 'timestamp');
    const last = this.safeFloat(row, 'last');
    const change = this.safeFloat(row, 'change');
    const coins = [row.coin_symbol, row.currency_symbol];
    return {
      symbol:
        market?.symbol ?? coins.map((coin) => this.commonCurrencyCode(String(coin))).join('/'),
      timestamp,
      datetime: timestamp ? this.iso8601(timestamp) : undefined,
      last,
      close: last,
      change,
      open: remainingOf(last, change),
      high: this.safeFloat(row, 'high'),
      low: this.safeFloat(row, 'low'),
      bid: this.safeFloat(row, 'buy'),
      ask: this.safeFloat(row, 'sell'),
      baseVolume: this.safeFloat(row, 'vol' in row ? 'vol' : 'vol24H'),
      quoteVolume: this.safeFloat(row, 'amount'),
      percentage: this.safeString(row, 'percent'),
      info: row,
    };
  }

  override parseTrade(row: Row, market?: LibraryMarket): LibraryTrade {
    const timestamp = this.safeInteger(row, 'createdAt', this.safeInteger(row, 'time')) ?? 0;
    const listed = row.pair ? this.markets_by_id?.[String(row.pair)]?.[0] : this.marketOf(row);
    const price = this.safeFloat(row, 'price') ?? 0;
    const amount = this.safeFloat(row, 'amount') ?? 0;
    const feeCoin = this.safeString(row, 'fee_symbol');
    const cost = this.safeFloat(row, 'fee');
    return {
      info: row,
      id: this.safeString(row, 'id') ?? '',
      timestamp,
      datetime: this.iso8601(timestamp),
      symbol: (market ?? listed)?.symbol,
      type: 'limit',
      side: Number(row.order_side ?? row.side) === 1 ? 'buy' : 'sell',
      price,
      amount,
      cost: price * amount,
      fee:
        cost === undefined
          ? undefined
          : {
              cost,
              currency:
                feeCoin &&
                (this.currencies_by_id?.[feeCoin]?.code ?? this.commonCurrencyCode(feeCoin)),
            },
    };
  }

  override parseOHLCV(row: Row): unknown[] {
    return [row.time, row.open, row.high, row.low, row.close, row.vol];
  }

  protected priceOf(row: Row): number | undefined {
    return this.safeFloat(row, 'deal_price', this.safeFloat(row, 'price'));
  }

  override parseOrder(row: Row, market?: LibraryMarket): LibraryOrder {
    const timestamp = row.createdAt as number | undefined;
    const price = this.priceOf(row);
    const amount = this.safeFloat(row, 'amount');
    const filled = this.safeFloat(row, 'deal_amount');
    const dealt = this.safeFloat(row, 'deal_money', this.safeFloat(row, 'money'));
    const value = price === undefined || filled === undefined ? undefined : price * filled;
    const status = this.safeString(row, 'status');
    return {
      info: row,
      id: this.safeString(row, 'id') ?? '',
      timestamp,
      datetime: this.iso8601(timestamp),
      symbol: (market ?? this.marketOf(row))?.symbol,
      type: row.order_type === 1 ? 'market' : 'limit',
      side: row.order_side === 1 ? 'buy' : 'sell',
      price,
      amount,
      cost: dealt || value,
      filled,
      remaining: remainingOf(amount, filled),
      status: status === undefined ? undefined : this.parseOrderStatus(status),
      fee: this.safeFloat(row, 'fee'),
    };
  }
  override parseOrderStatus(status = ''): string {
    return this.statuses[status] ?? status.toLowerCase();
  }
}
