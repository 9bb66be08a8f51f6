/*
 * Turns calls for pairs, prices, orders, balances and transfers into single CoinPark commands, and
 * the answers into the library's records. A method picks a command name and its fields, one of the
 * inherited command helpers merges in the caller's `params` and sends the request, and the
 * inherited parse methods read the rows of most answers. Where a method needs a pair's id or a
 * coin's id, it waits for `loadMarkets` first, because the lookups read what that call stores. The
 * lists of orders and own trades share one helper, which requests a single page.
 */
import { CoinParkProtocol, timeframes } from './CoinParkProtocol';
import {
  ExchangeError,
  InvalidOrder,
  type LibraryBook,
  type LibraryMarket,
  type LibraryOrder,
  type LibraryTicker,
  type LibraryTrade,
  OrderNotFound,
  type Row,
} from './library';
import { spotMarketOf } from './settings';

/**
 * The answer of the commands that list orders or own trades. Both null and an object without
 * `items` count as an empty list in `fetchOrderPage`.
 */
type Page = { items?: Row[] } | null;

interface Currency {
  id: string;
  code: string;
  name: unknown;
  active: boolean;
  precision: number;
  limits: object;
  info: Row;
}

/**
 * The number of rows to request when the caller gives no limit. Candles have their own default of
 * 1000.
 */
const PAGE_SIZE = 200;
const MAX_AMOUNT = 1e8;

/**
 * No number in these two maps is 0, so `createOrder` can treat any falsy lookup as an unknown
 * name. The keys are case-sensitive: "Limit" finds nothing and is refused.
 */
const orderTypes = new Map([
  ['market', 1],
  ['limit', 2],
]);
const orderSides = new Map([
  ['buy', 1],
  ['sell', 2],
]);

export class CoinParkImpl extends CoinParkProtocol {
  // Methods that load pairs, prices and public trades.
  override async fetchMarkets(params: object = {}): Promise<LibraryMarket[]> {
    const { result } = await this.publicCommand<Row[]>('marketAll', {}, params);
    return result.map((row) => {
      const [baseId, quoteId] = [String(row.coin_symbol), String(row.currency_symbol)];
      // A row with the coins BTC and USDT gets the id "BTC_USDT", which other methods send back as
      // `pair`. The properties after the spread replace any of the same name from `spotMarketOf`.
      return {
        ...spotMarketOf(this, { id: `${baseId}_${quoteId}`, baseId, quoteId }),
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
    // The same command that lists the pairs also contains their prices, so one request is enough.
    // Markets needn't be loaded, because `parseTicker` can build the symbol from the two coin
    // names in a row.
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
    // A limit of 0 also requests the default number of rows. `since` isn't sent: it goes only to
    // `parseTrades`, together with the rows received.
    const fields = { pair: market.id, size: limit || PAGE_SIZE };
    const { result } = await this.publicCommand<Row[]>('deals', fields, params);
    return this.parseTrades(result, market, since, limit);
  }

  override async fetchOrderBook(
    symbol: string,
    limit = PAGE_SIZE,
    params: object = {},
  ): Promise<LibraryBook> {
    await this.loadMarkets();
    const fields = { pair: this.marketId(symbol), size: limit };
    const { result } = await this.publicCommand<Row>('depth', fields, params);
    const time = this.safeInteger(result, 'update_time');
    // The levels are objects rather than pairs of numbers, so the parser has to be told the names
    // of their price and quantity fields.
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
    // The exchange has its own names for periods: "1h" is sent as "1hour", and "1d" as "day".
    const fields = { pair: market.id, period: timeframes[timeframe], size: limit };
    const { result } = await this.publicCommand<Row[]>('kline', fields, params);
    return this.parseOHLCVs(result, market, timeframe, since, limit);
  }

  // Methods for coins, balances and orders.
  async fetchCurrencies(): Promise<Record<string, Currency>> {
    // The coin list comes from the private API too, so `sign` checks the user's credentials before
    // this request.
    const { result } = await this.transferCommand<Row[]>('coinList');
    const amounts = { min: 1e-8, max: MAX_AMOUNT };
    return Object.fromEntries(
      result.map((row) => {
        const id = String(row.symbol);
        const code = this.commonCurrencyCode(id);
        // A coin counts as active only if it can be both deposited and withdrawn: with 1 and 0 in
        // these fields, the result is false.
        const active = !!row.enable_deposit && !!row.enable_withdraw;
        const limits = { amount: amounts, price: amounts, cost: {}, withdraw: { max: MAX_AMOUNT } };
        return [code, { id, code, name: row.name, active, precision: 8, limits, info: row }];
      }),
    );
  }

  override async fetchBalance(params: object = {}): Promise<Record<string, unknown>> {
    await this.loadMarkets();
    type Assets = Record<string, unknown> & { assets_list?: Row[] };
    const { result } = await this.transferCommand<Assets>('assets', { select: 1 }, params);
    // The balances come either as a list of rows or as an object with coin names as keys. Both
    // become pairs of name and balance, so that the code below handles them alike.
    const rows: [name: string, balance: unknown][] = result.assets_list
      ? result.assets_list.map((row) => [String(row.coin_symbol), row])
      : Object.entries(result);
    const accounts = rows.map(([name, balance]) => {
      const upper = name.toUpperCase();
      // Removes the six characters of the prefix: "total_btc" becomes "TOTAL_BTC", then "BTC".
      const id = upper.includes('TOTAL_') ? upper.slice(6) : upper;
      const code = this.currencies_by_id?.[id]?.code ?? id;
      // A balance in the form of a string is one figure with no frozen part, so the free and the
      // total amount are equal.
      if (typeof balance === 'string') {
        const free = Number.parseFloat(balance);
        return [code, { free, used: 0, total: free }];
      }
      // A missing field counts as 0, because undefined would make the sum NaN. A balance of 1.5
      // with 0.5 frozen gives a total of 2.
      const free = this.safeFloat(balance, 'balance') ?? 0;
      const used = this.safeFloat(balance, 'freeze') ?? 0;
      return [code, { free, used, total: free + used }];
    });
    // If two names lead to the same code, such as "BTC" and "total_btc", the later one replaces
    // the earlier one; they aren't added up.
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
    // Reject an unknown side or type: a misspelt one must not become an order of another kind.
    if (!order_type || !order_side) {
      throw new InvalidOrder(`${this.id} has no order of type ${type} and side ${side}`);
    }
    await this.loadMarkets();
    // An undefined price disappears when `sign` converts the command to JSON, so such an order is
    // sent without that field. Fields in `params` replace those of the same name here.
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
    // The exchange returns the id of the new order as `result` itself, not inside an object.
    // Without it, the id is an empty string.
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
    // An answer without data, whether null or an empty object, means that there is no such order.
    // It must not reach `parseOrder`, which would make a record from nothing.
    if (!result || Object.keys(result).length === 0) {
      throw new OrderNotFound(`${this.id} order ${id} not found`);
    }
    return this.parseOrder(result);
  }

  /**
   * Requests the first page only, so `size` is also the largest number of rows that a caller can
   * get. Without a symbol, `pair` is left out of the command, and the returned market is
   * undefined.
   */
  private async fetchOrderPage(cmd: string, size: number, symbol?: string, params: object = {}) {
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
    const page = await this.fetchOrderPage('orderPendingList', limit || PAGE_SIZE, symbol, params);
    return this.parseOrders(page.items, page.market, since, limit);
  }

  override async fetchClosedOrders(
    symbol?: string,
    since?: number,
    limit = PAGE_SIZE,
    params?: object,
  ): Promise<LibraryOrder[]> {
    // The check comes before any request, so a call without a symbol fails without using the
    // network.
    if (symbol === undefined) {
      throw new ExchangeError(`${this.id} fetchClosedOrders requires a symbol argument`);
    }
    const page = await this.fetchOrderPage('pendingHistoryList', limit, symbol, params);
    return this.parseOrders(page.items, page.market, since, limit);
  }

  async fetchMyTrades(
    symbol?: string,
    since?: number,
    limit?: number,
    params?: object,
  ): Promise<LibraryTrade[]> {
    if (!symbol) throw new ExchangeError(`${this.id} fetchMyTrades requires a symbol argument`);
    const page = await this.fetchOrderPage('orderHistoryList', limit || PAGE_SIZE, symbol, params);
    // The user's own trades go through the same `parseTrade` as public ones, which accepts the
    // field names of both.
    return this.parseTrades(page.items, page.market, since, limit);
  }

  // Methods for deposits and withdrawals.
  private coinId(code: string): string {
    // Translates the library's code into the exchange's id for the coin. Callers must wait for
    // `loadMarkets` first, or there are no currencies to search.
    const currency = this.currencies[code];
    if (!currency) throw new ExchangeError(`${this.id} does not have currency code ${code}`);
    return currency.id;
  }

  async fetchDepositAddress(code: string, params: object = {}) {
    await this.loadMarkets();
    const info = await this.transferCommand(
      'transferIn',
      { coin_symbol: this.coinId(code) },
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
    // This check and the two below come before the withdrawal is sent, so a failed check can't
    // leave a transfer behind.
    this.checkAddress(address);
    await this.loadMarkets();
    const coin_symbol = this.coinId(code);
    // One of the two sources is enough. If both exist, `trade_pwd` from `params` is sent, because
    // `transferCommand` merges `params` after the fields.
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
    // Only an undefined tag leaves out the remark; an empty one is still sent.
    const remark = tag === undefined ? {} : { address_remark: tag };
    const fields = { trade_pwd: this.password, coin_symbol, amount, addr: address, ...remark };
    return { info: await this.transferCommand('transferOut', fields, params), id: undefined };
  }

  async fetchFundingFees(codes?: readonly string[], params: object = {}) {
    await this.loadMarkets();
    const info: Record<string, unknown> = {};
    const withdraw: Record<string, unknown> = {};
    // Sends one request per coin, one after the other, so a call without `codes` takes as many
    // requests as there are currencies. An unknown code or a failed request rejects the whole
    // call.
    for (const code of codes ?? Object.keys(this.currencies)) {
      const fields = { coin_symbol: this.coinId(code) };
      const answer = await this.transferCommand<Row>('transferOutInfo', fields, params);
      info[code] = answer;
      withdraw[code] = answer.result.withdraw_fee;
    }
    return { info, withdraw, deposit: {} };
  }
}
