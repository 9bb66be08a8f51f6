import { hmac } from '../../keys/hmac';
import { plainNumber } from '../../numbers/plainNumber';
import { exchangeHosts } from '../exchangeHosts';
import { smallestStep } from './figures';
import {
  ExchangeError,
  InvalidOrder,
  type LibraryBook,
  type LibraryMarket,
  type LibraryOrder,
  type LibraryTicker,
  type LibraryTrade,
  type Row,
  type SignedRequest,
} from './library';
import { OwnExchange } from './OwnExchange';
import { spotMarketOf } from './settings';

/** The exchange's response. `success` is false when it rejected the request. */
type Answer<Data = Row> = {
  success?: boolean;
  data?: Data;
  timestamp?: number;
};

const FEE_RATE = 0.002;
const API_PATH = '/api/v1/';

/** Which orders a request lists: the values of its parameter `state`. */
const OrderState = { open: 0, closed: 1 } as const;

/**
 * The status for each order state of the exchange: the number of the state is the index in this
 * list.
 */
const orderStatuses = ['open', 'open', 'closed', 'canceled', 'canceled'];

/**
 * The client of the exchange BitForex. Its orders have the exchange's own symbols, and it ignores the
 * type of a new order: callers rely on both. Clients of other exchanges must do neither.
 */
export class bitforex extends OwnExchange {
  declare publicGetMarketSymbols: () => Promise<Answer<Row[]>>;
  declare publicGetMarketTicker: (params: object) => Promise<Answer>;
  declare publicGetMarketDepth: (params: object) => Promise<Answer>;
  declare publicGetMarketTrades: (params: object) => Promise<Answer<Row[]>>;
  declare privatePostFundAllAccount: (params: object) => Promise<Answer<Row[]>>;
  declare privatePostTradePlaceOrder: (params: object) => Promise<Answer>;
  declare privatePostTradeCancelOrder: (params: object) => Promise<Answer<boolean>>;
  declare privatePostTradeOrderInfos: (params: object) => Promise<Answer<Row[]>>;

  override describe(): Record<string, unknown> {
    return this.deepExtend(super.describe(), {
      id: 'bitforex',
      name: 'BitForex',
      countries: 'CN',
      rateLimit: 2500,
      version: 'v1',
      accounts: null,
      accountsById: null,
      // Don't correct the misspelt names: callers of this client expect them.
      has: {
        CORS: false,
        fetchDepositAddress: false,
        fetAccountRecords: true,
        fetchOrderFee: true,
        fetchOHCLV: true,
        fetchTrades: true,
        fetchClosedOrders: false,
        fetchOrder: true,
        fetchOrders: false,
        fetchTradingLimits: true,
        withdraw: false,
      },
      timeframes: {
        '1m': '1min',
        '3m': '3min',
        '1h': '1hour',
        '2h': '2hour',
        '1d': '1day',
        '3d': '3day',
        '1w': '1week',
      },
      urls: { api: exchangeHosts.bitForex.rest + API_PATH },
      api: {
        public: { get: ['market/symbols', 'market/ticker', 'market/depth', 'market/trades'] },
        private: {
          post: ['fund/allAccount', 'trade/placeOrder', 'trade/cancelOrder', 'trade/orderInfos'],
        },
      },
      fees: { trading: { tierBased: false, percentage: true, maker: FEE_RATE, taker: FEE_RATE } },
    });
  }

  /** Returns the response, or throws the message and the response if the request was rejected. */
  private requireSuccess<Data>(answer: Answer<Data>, message: string): Answer<Data> {
    if (answer?.success !== true) throw new ExchangeError(`${message} ${JSON.stringify(answer)}`);
    return answer;
  }

  override async fetchMarkets(): Promise<LibraryMarket[]> {
    const { data } = await this.publicGetMarketSymbols();
    return this.parseMarkets(data);
  }
  parseMarkets(rows: Row[] | undefined): LibraryMarket[] {
    if (!rows?.length) {
      const text = JSON.stringify(rows);
      throw new ExchangeError(`${this.id} publicGetMarketSymbols returned empty response: ${text}`);
    }
    const markets = rows.map((row) => this.marketOf(row));
    this.setMarkets(markets);
    return markets;
  }
  /** The exchange's symbols have the form "coin-usdt-btc": the quote comes first. */
  private marketOf(row: Row): LibraryMarket {
    const id = String(row.symbol);
    const [, quoteId = '', baseId = ''] = id.split('-');
    const amount = this.safeFloat(row, 'amountPrecision') ?? 0;
    const price = this.safeFloat(row, 'pricePrecision') ?? 0;
    return {
      ...spotMarketOf(this, { id, baseId, quoteId }),
      precision: { amount, price },
      taker: FEE_RATE,
      maker: FEE_RATE,
      limits: {
        amount: { min: smallestStep(amount), max: 10 ** amount },
        price: { min: smallestStep(price), max: null },
        cost: { min: 0, max: null },
      },
      info: row,
    };
  }

  override async fetchTicker(symbol: string, params: object = {}): Promise<LibraryTicker> {
    await this.loadMarkets();
    const market = this.market(symbol);
    const answer = await this.publicGetMarketTicker({ symbol: market.id, ...params });
    return this.parseTicker(answer, market);
  }
  override parseTicker(answer: Answer, market?: LibraryMarket): LibraryTicker {
    const message = `${this.id} publicGetMarketTicker returned empty response:`;
    const { data, timestamp } = this.requireSuccess(answer, message);
    const last = this.safeFloat(data, 'last');
    return {
      symbol: market?.symbol,
      timestamp,
      datetime: this.iso8601(timestamp),
      last,
      close: last,
      high: this.safeFloat(data, 'high'),
      low: this.safeFloat(data, 'low'),
      bid: this.safeFloat(data, 'buy'),
      ask: this.safeFloat(data, 'sell'),
      baseVolume: this.safeFloat(data, 'vol'),
      info: answer,
    };
  }

  override async fetchOrderBook(
    symbol: string,
    limit = 100,
    params: object = {},
  ): Promise<LibraryBook> {
    await this.loadMarkets();
    const query = { symbol: this.marketId(symbol), size: limit, ...params };
    const message = `${this.id} publicGetMarketDepth returned empty response:`;
    const { data } = this.requireSuccess(await this.publicGetMarketDepth(query), message);
    const now = this.milliseconds();
    return this.parseOrderBook(data, symbol, now, 'bids', 'asks', 'price', 'amount');
  }

  override async fetchTrades(
    symbol: string,
    since?: number,
    limit = 50,
    params: object = {},
  ): Promise<LibraryTrade[]> {
    await this.loadMarkets();
    const market = this.market(symbol);
    const { data } = await this.publicGetMarketTrades({
      symbol: market.id,
      size: limit,
      ...params,
    });
    return this.parseTrades(data, market, since, limit);
  }
  override parseTrade(row: Row, market?: LibraryMarket): LibraryTrade {
    const timestamp = row.time as number;
    return {
      info: row,
      id: String(row.tid),
      order: row.tid,
      timestamp,
      datetime: this.iso8601(timestamp),
      symbol: market?.symbol,
      side: Number(row.direction) === 1 ? 'buy' : 'sell',
      price: row.price as number,
      amount: row.amount as number,
      cost: 0,
      fee: 0,
    };
  }

  override async fetchBalance(params: object = {}): Promise<Record<string, unknown>> {
    await this.loadMarkets();
    const answer = await this.privatePostFundAllAccount(params);
    if (answer?.success !== true || !answer.data) {
      throw new ExchangeError(`failed to get balance ${JSON.stringify(answer)}`);
    }
    const accounts = answer.data.map((row) => {
      const code = this.commonCurrencyCode(String(row.currency).toUpperCase());
      const free = Number.parseFloat(String(row.active));
      const used = Number.parseFloat(String(row.frozen));
      return [code, { free, used, total: free + used }];
    });
    return { info: answer, ...Object.fromEntries(accounts) };
  }

  override async createOrder(
    symbol: string,
    _type: string,
    side: string,
    amount: number | string,
    price: number | string = 0,
    params: object = {},
  ): Promise<{ id: string; info?: unknown }> {
    const tradeType = ['buy', 'sell'].indexOf(side.toLowerCase()) + 1;
    // Reject an unknown side: a misspelt "buy" must not become a sale.
    if (!tradeType) throw new InvalidOrder(`${this.id} has no order of side ${side}`);
    await this.loadMarkets();
    const answer = await this.privatePostTradePlaceOrder({
      symbol: this.marketId(symbol),
      amount: plainNumber(amount),
      tradeType,
      price: plainNumber(price),
      ...params,
    });
    if (answer?.success !== true) throw new InvalidOrder('failed to create order');
    return this.parseOrder(answer);
  }

  override async cancelOrder(orderId: string, symbol = ''): Promise<unknown> {
    await this.loadMarkets();
    const query = { symbol: this.marketId(symbol), orderId };
    return this.requireSuccess(await this.privatePostTradeCancelOrder(query), this.id);
  }

  private async fetchOrdersInState(
    state: 0 | 1,
    symbol?: string,
    since?: number,
    limit?: number,
    params: object = {},
  ): Promise<LibraryOrder[]> {
    const markets = await this.loadMarkets();
    if (symbol && !markets[symbol]) throw new ExchangeError(`${this.id} has no symbol ${symbol}`);
    // Add the pair and the state to the caller's own `params`, not to a copy: callers read them
    // there.
    const query = Object.assign(params, { symbol: this.marketId(symbol ?? ''), state });
    const { data } = this.requireSuccess(await this.privatePostTradeOrderInfos(query), this.id);
    return this.parseOrders(data, undefined, since, limit);
  }
  override fetchOpenOrders(
    ...query: [symbol?: string, since?: number, limit?: number, params?: object]
  ): Promise<LibraryOrder[]> {
    return this.fetchOrdersInState(OrderState.open, ...query);
  }
  override fetchClosedOrders(
    ...query: [symbol?: string, since?: number, limit?: number, params?: object]
  ): Promise<LibraryOrder[]> {
    return this.fetchOrdersInState(OrderState.closed, ...query);
  }

  /** Reads an order. Also reads the response to a new order, which contains only the order's id. */
  override parseOrder(row: Row): LibraryOrder {
    const timestamp = (row.time || row.createTime) as number | undefined;
    const amount = row.orderAmount as number | undefined;
    const filled = row.dealAmount as number | undefined;
    return {
      info: row,
      id: this.safeString('data' in row ? row.data : row, 'orderId') ?? '',
      timestamp,
      datetime: this.iso8601(timestamp),
      symbol: row.symbol as string | undefined,
      type: 'limit',
      side: Number(row.tradeType) === 1 ? 'buy' : 'sell',
      price: row.orderPrice as number | undefined,
      average: row.avgPrice as number | undefined,
      amount,
      filled,
      remaining: Number(amount) - Number(filled),
      status: typeof row.orderState === 'number' ? orderStatuses[row.orderState] : undefined,
      fee: row.tradeFee as number | undefined,
    };
  }

  override nonce(): number {
    return Date.now();
  }

  /**
   * Signs a request. Parameters are in the query, also for a POST, and their values are signed and
   * sent without URL encoding.
   */
  override sign(
    path: string,
    api: unknown = 'public',
    method = 'GET',
    params: object = {},
  ): SignedRequest {
    const toQuery = (pairs: [string, unknown][]) => pairs.map((pair) => pair.join('=')).join('&');
    const url = `${this.urls.api}${path}`;
    if (api === 'public') {
      const query = toQuery(Object.entries(params));
      return { url: query ? `${url}?${query}` : url, method };
    }
    const signed = { ...params, accessKey: this.apiKey, nonce: this.nonce() };
    const query = toQuery(Object.entries(signed).sort(([a], [b]) => (a < b ? -1 : 1)));
    const signData = hmac(`${API_PATH}${path}?${query}`, this.secret, 'sha256', 'hex');
    return { url: `${url}?${query}&signData=${signData}`, method };
  }
}
