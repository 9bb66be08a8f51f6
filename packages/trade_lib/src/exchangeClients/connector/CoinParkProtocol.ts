/*
 * Sends commands to CoinPark and reads its answers, for a subclass that supplies the command names
 * and fields. A command helper calls a method that the library generates from the `api` table in
 * `describe`; the call then passes through `request`, and `sign` builds the URL and body.
 * `handleErrors` turns the exchange's error answers into exceptions, and `request` unwraps the
 * rest, so that callers find their data under `result` after a GET and a POST alike. The parse
 * methods convert single rows and also serve the library's own list parsers.
 */
import { hmac } from '../../keys/hmac';
import { exchangeHosts } from '../exchangeHosts';
import { listedMarket, readOrder } from './biboxRecords';
import { difference } from './figures';
import {
  AuthenticationError,
  DDoSProtection,
  ExchangeError,
  ExchangeNotAvailable,
  InsufficientFunds,
  InvalidOrder,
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

/** CoinPark's response to one command, such as `transfer/coinList`. */
interface CommandAnswer<Result = unknown> {
  result: Result;
}

type Request = <Result>(params?: object) => Promise<CommandAnswer<Result>>;

/**
 * The exchange's error codes and the exceptions they cause. A numeric code works as a key, because
 * JavaScript converts it to a string; a code that isn't listed becomes a plain `ExchangeError`.
 */
const exceptions: Record<string, typeof ExchangeError> = {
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

/**
 * The library's names for candle periods, with the exchange's names as values. The keys are also
 * the type of the `timeframe` argument of `fetchOHLCV`.
 */
export const timeframes = {
  '1m': '1min',
  '5m': '5min',
  '15m': '15min',
  '30m': '30min',
  '1h': '1hour',
  '12h': '12hour',
  '1d': 'day',
  '1w': 'week',
};

/**
 * How requests to CoinPark are built and signed. Each request contains one command, and the
 * signature covers the JSON text of the list of commands.
 */
export class CoinParkProtocol extends OwnExchange {
  /**
   * The library creates these methods at run time from `api` in `describe`. `declare` gives them a
   * type without creating class fields, which could hide the generated methods with undefined.
   */
  declare publicGetMdata: Request;
  declare privatePostOrderpending: Request;
  declare privatePostTransfer: Request;

  /** The names for CoinPark's order states that the clients in the folder `older` use. */
  readonly statuses: Readonly<Record<string, string>> = {
    1: 'waiting',
    2: 'traded-part',
    3: 'traded',
    4: 'traded-part',
    5: 'canceled',
    6: 'canceled',
  };

  override describe(): Record<string, unknown> {
    // Nested objects are merged key by key, so inherited entries that aren't repeated here stay.
    // The trading fees are fractions: at 0.001, a taker pays 0.2 on a trade worth 200.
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

  protected publicCommand<Result>(cmd: string, fields: object, params: object) {
    // In a GET, the command and its fields lie side by side in the query. `params` comes last, so
    // it can replace any of them.
    return this.publicGetMdata<Result>({ cmd, ...fields, ...params });
  }
  protected orderCommand<Result>(cmd: string, fields: object, params: object) {
    // Here the fields have an object of their own next to `cmd`, so `params` can replace fields
    // but not the command. The command "order" with the id 7 becomes `{cmd: "orderpending/order",
    // body: {id: 7}}`.
    const body = { ...fields, ...params };
    return this.privatePostOrderpending<Result>({ cmd: `orderpending/${cmd}`, body });
  }
  protected transferCommand<Result>(cmd: string, fields: object = {}, params: object = {}) {
    const body = { ...fields, ...params };
    return this.privatePostTransfer<Result>({ cmd: `transfer/${cmd}`, body });
  }

  override sign(
    path: string,
    api: unknown = 'public',
    method = 'GET',
    params: object = {},
  ): SignedRequest {
    const url = `${this.urls.api}/v1/${path}`;
    const headers = { 'Content-Type': 'application/json' };
    // The body must contain exactly the text that is signed.
    const cmds = JSON.stringify([params]);
    if (api !== 'public') {
      this.checkRequiredCredentials();
      const sign = hmac(cmds, this.secret, 'md5', 'hex');
      // `cmds` is already JSON text, and is put into the body as a string. Decoding the body once
      // gives back exactly the signed characters; inserting the list itself would not.
      return { url, method, headers, body: JSON.stringify({ cmds, apikey: this.apiKey, sign }) };
    }
    if (method !== 'GET') return { url, method, headers, body: JSON.stringify({ cmds }) };
    // A GET has no list of commands: its fields go into the query, as in
    // "cmd=ticker&pair=BTC_USDT".
    const query = this.urlencode(params);
    return { url: query ? `${url}?${query}` : url, method, headers };
  }

  /**
   * Sends a request, and returns the response to its only command. The exchange wraps this response
   * in a list, except after a GET.
   */
  override async request(
    path: string,
    api: unknown = 'public',
    method = 'GET',
    params: object = {},
    config?: object,
  ): Promise<unknown> {
    const answer = await this.fetch2(path, api, method, params, config);
    // Taking the first element relies on `handleErrors`, which has already refused an answer
    // without `result`.
    return method === 'GET' ? answer : (answer as { result: unknown[] }).result[0];
  }

  override handleErrors(...received: Parameters<LibraryExchange['handleErrors']>): unknown {
    const [, , , , , body] = received;
    // Other bodies, such as an HTML page, aren't JSON objects, and `JSON.parse` could throw on
    // them.
    if (!body?.startsWith('{')) return super.handleErrors(...received);
    const answer = JSON.parse(body);
    if ('error' in answer) {
      const code = answer.error?.code;
      if (code === undefined) throw new ExchangeError(`${this.id}: "error" in response: ${body}`);
      // The code 2033, for example, throws `OrderNotFound`, which callers can tell apart from
      // other failures by its class.
      const Failure = exceptions[code] ?? ExchangeError;
      // Put the exchange's whole response into the message: callers look for the exchange's error
      // code there.
      throw new Failure(`${this.id} ${body}`);
    }
    if (!('result' in answer)) throw new ExchangeError(`${this.id} ${body}`);
    return undefined;
  }

  override parseTicker(row: Row, market?: LibraryMarket): LibraryTicker {
    const timestamp = this.safeInteger(row, 'timestamp');
    const last = this.safeFloat(row, 'last');
    const change = this.safeFloat(row, 'change');
    // These names are used only without a market. BTC and USDT give "BTC/USDT", while KEY and BTC
    // give "Bihu/BTC" because of `commonCurrencies`.
    const coins = [row.coin_symbol, row.currency_symbol];
    // The row has no opening price, so it is derived from the last price and the change. The base
    // volume is read from `vol24H` if there is no `vol`, because the field's name differs between
    // answers.
    return {
      symbol:
        market?.symbol ?? coins.map((coin) => this.commonCurrencyCode(String(coin))).join('/'),
      timestamp,
      datetime: timestamp ? this.iso8601(timestamp) : undefined,
      last,
      close: last,
      change,
      open: difference(last, change),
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
    // A row names its market either by the id in `pair` or by separate fields, which
    // `listedMarket` reads. An id can belong to several markets, and the first is taken. A market
    // passed by the caller takes precedence over both.
    const listed = row.pair ? this.markets_by_id?.[String(row.pair)]?.[0] : listedMarket(this, row);
    const price = this.safeFloat(row, 'price') ?? 0;
    const amount = this.safeFloat(row, 'amount') ?? 0;
    const feeCoin = this.safeString(row, 'fee_symbol');
    const currency =
      feeCoin && (this.currencies_by_id?.[feeCoin]?.code ?? this.commonCurrencyCode(feeCoin));
    // A missing fee stays undefined, so that it can be told apart from a fee of 0.
    const cost = this.safeFloat(row, 'fee');
    // Side 1 is a purchase, as in the orders that the client sends; any other value is read as a
    // sale. `cost` is the value of the trade without the fee: 2 coins at 100 give 200.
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
      fee: cost === undefined ? undefined : { cost, currency },
    };
  }

  override parseOHLCV(row: Row): unknown[] {
    // The library identifies the values of a candle by position, so this order must not change.
    return [row.time, row.open, row.high, row.low, row.close, row.vol];
  }

  protected priceOf(row: Row): number | undefined {
    // Prefers the price at which the order was filled, and uses the order's own price only if
    // there is none.
    return this.safeFloat(row, 'deal_price', this.safeFloat(row, 'price'));
  }
  override parseOrder(row: Row, market?: LibraryMarket): LibraryOrder {
    return readOrder(this, row, market, this.priceOf(row));
  }

  override parseOrderStatus(status = ''): string {
    // The state 1 becomes "waiting". A state without an entry is returned in lower case, and a
    // missing one as an empty string.
    return this.statuses[status] ?? status.toLowerCase();
  }
}
