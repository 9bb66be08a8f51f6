/*
 * Reads balances and orders of a Bitmax account, and places and cancels orders. Account requests
 * first go through `withAccountPrefix`, which fetches the account group if it isn't known yet and
 * keeps it in `_accountGroup` for later calls. `signRequest` then supplies the time and the signed
 * headers, and a reader turns the answer into client records or returns `undefined` if the
 * exchange didn't report success. Reads share `fetchAccount`, while placing an order and
 * cancelling one by its id share `changeOrder`.
 */
import { catchError, concat, concatMap, defer, type Observable, of, reduce, tap } from 'rxjs';
import { URLTool } from '../../http/URLTool';
import { hmac } from '../../keys/hmac';
import { plainNumber } from '../../numbers/plainNumber';
import { randomInt } from '../../numbers/randomInt';
import { BitmaxMarket } from './BitmaxMarket';
import type * as records from './clientRecords';

interface Answer<T> {
  status?: string;
  data?: T | null;
}

interface OrderRow {
  coid: string;
  symbol: string;
  time: number;
  side: string;
  status: string;
  orderPrice: string;
  orderQty: string;
  filledQty: string;
  fee: number;
  feeAsset: string;
}

/**
 * The same facts as in `OrderRow` under shorter names. `_queryHistoricalOrderById` renames them so
 * that `_parseOrder` can read both.
 */
interface FillRow {
  coid: string;
  s: string;
  t: number;
  side: string;
  status: string;
  p: string;
  q: string;
  f: string;
  fee: number;
  fa: string;
}

type Placed = Answer<{ success?: boolean; coid: string }>;

/**
 * A status that is missing here makes `_orderStatus` throw, and `readOrders` then drops the order
 * from the result.
 */
const statuses: ReadonlyMap<string, records.ClientOrderStatus> = new Map([
  ['New', 'open'],
  ['PartiallyFilled', 'partially_filled'],
  ['Filled', 'filled'],
  ['Canceled', 'canceled'],
  ['Rejected', 'closed'],
]);

const ID_CHARACTERS = '0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz';
const ID_LENGTH = 32;

/** The client for accounts on the exchange Bitmax. It signs its requests with the user's key. */
export class bitmax extends BitmaxMarket {
  /**
   * The user's account group, which is part of the URL of every account request. Fetched only once.
   */
  _accountGroup?: number | string;

  _signature(message: string): string {
    return hmac(message, this.uriConfig.account?.secret ?? '');
  }
  /**
   * The time must be the one in the signed message. The header for `coid` is added only for
   * requests whose signature includes that id.
   */
  _headers(signature: string, time: number, coid?: string) {
    const headers = [
      { key: 'Content-Type', value: 'application/json' },
      { key: 'x-auth-key', value: this.uriConfig.account?.key ?? '' },
      { key: 'x-auth-signature', value: signature },
      { key: 'x-auth-timestamp', value: String(time) },
    ];
    return coid ? [...headers, { key: 'x-auth-coid', value: coid }] : headers;
  }
  private signRequest(path: string, coid?: string) {
    const time = this._milliseconds();
    // The parts are joined with "+", and the path loses its leading "/". At time 1700000000000,
    // "/order/open" gives "1700000000000+order/open", and "/order" with the id "abc" gives
    // "1700000000000+order+abc". The time is returned too, because `changeOrder` must repeat it in
    // the body.
    const message = [time, path.slice(1), ...(coid ? [coid] : [])].join('+');
    return { time, headers: this._headers(this._signature(message), time, coid) };
  }

  /**
   * Calls `run` with the beginning of the URL of all requests for the user's account. Throws
   * immediately without a valid key.
   */
  private withAccountPrefix<T>(run: (prefix: string) => Observable<T>): Observable<T> {
    const { api = '', version, endpoint } = this.uriConfig;
    const prefixOf = (group: number | string) => `${endpoint}/${group}${api}${version}`;
    // The comparison with `undefined` lets a group of 0 count as known.
    if (this._accountGroup !== undefined) return run(prefixOf(this._accountGroup));
    // Runs before an observable is built, so a missing key throws to the caller at once and no
    // request is sent.
    this.checkAccountKey();
    return this._queryUserInfo().pipe(concatMap((group) => run(prefixOf(group))));
  }

  /**
   * This URL has no account group, since the group is what the request finds out. That is why it
   * can't use `withAccountPrefix` or `fetchAccount`. The group is read from the top level of the
   * answer, not from `data`.
   */
  _queryUserInfo(): Observable<number | string> {
    const { api = '', version, endpoint, path } = this.uriConfig;
    const { user_info = '' } = path.account;
    return this.answerOf(
      'user/info',
      () =>
        this._request(
          endpoint + api + version,
          user_info,
          'GET',
          '',
          this.signRequest(user_info).headers,
        ),
      ({ accountGroup }: { accountGroup?: number | string }) => accountGroup,
    ).pipe(
      tap((group) => {
        this._accountGroup = group;
      }),
    );
  }

  /**
   * The id extends the requested path but not the signed one: for "/order" with the id "/abc", the
   * signature covers "order". The query isn't signed either. A missing `data` becomes `null`, so
   * the readers have one empty case to handle, and they turn it into an empty list.
   */
  private fetchAccount<T, Data>(
    name: records.AccountPath,
    readData: (data: Data | null) => T,
    { id = '', query = '' } = {},
  ): Observable<T> {
    const path = this.uriConfig.path.account[name] ?? '';
    const label = URLTool.concat(path.slice(1), query);
    return this.withAccountPrefix((prefix) =>
      this.answerOf(
        label,
        () => this._request(prefix, path + id, 'GET', query, this.signRequest(path).headers),
        ({ status, data = null }: Answer<Data>) =>
          status === 'success' ? readData(data) : undefined,
      ),
    );
  }

  override queryBalance(): Observable<records.ClientBalance[]> {
    type Row = Record<'assetCode' | 'availableAmount' | 'inOrderAmount' | 'totalAmount', string>;
    return this.fetchAccount('balance', (rows: Row[] | null) =>
      (rows ?? []).map((row) => ({
        currency: row.assetCode,
        free: Number(row.availableAmount),
        used: Number(row.inOrderAmount),
        total: Number(row.totalAmount),
      })),
    );
  }

  override queryOpenOrder(pair: records.ClientPair): Observable<records.ClientOrder[]> {
    return this._queryOpenOrder(pair.symbol);
  }
  /**
   * The request doesn't name a pair, so orders of other pairs are filtered out here.
   */
  _queryOpenOrder(symbol: string): Observable<records.ClientOrder[]> {
    return this.fetchAccount('order_open', (rows: OrderRow[] | null) =>
      this.readOrders(rows ?? []).filter(({ pair }) => pair.symbol === symbol),
    );
  }
  override queryCloseOrder(pair: records.ClientPair): Observable<records.ClientOrder[]> {
    // Asks for orders from time 0 until now, with the configured page size as the maximum number.
    const { limit = 0 } = this.uriConfig;
    return this._queryHistoricalOrder(0, this._milliseconds(), pair.symbol, limit);
  }
  _queryHistoricalOrder(
    startTime: number,
    endTime: number,
    symbol: string,
    n: number,
  ): Observable<records.ClientOrder[]> {
    const query = URLTool.toString({ startTime, endTime, symbol, n });
    // The rows are one level deeper than in other answers, because `data` is itself a page with
    // its own `data`.
    const readPage = (page: { data?: OrderRow[] } | null) => this.readOrders(page?.data ?? []);
    return this.fetchAccount('order_history', readPage, { query });
  }

  /**
   * Looks up the ids one after another and joins the results in the order of the ids. `defer`
   * delays each lookup until its turn, so later ones find the account group that the first has
   * stored; otherwise each would request it. If one lookup fails, the whole result fails.
   */
  override queryOrderById(ids: readonly string[]): Observable<records.ClientOrder[]> {
    return concat(of([]), ...ids.map((id) => defer(() => this._queryOrderById(id)))).pipe(
      reduce<records.ClientOrder[], records.ClientOrder[]>((all, found) => [...all, ...found], []),
    );
  }
  private _queryOrderById(id: string): Observable<records.ClientOrder[]> {
    return this._queryOpenOrderById(id).pipe(
      catchError(() => of([])),
      concatMap((open) => (open.length > 0 ? of(open) : this._queryHistoricalOrderById(id))),
    );
  }
  _queryOpenOrderById(coid: string): Observable<records.ClientOrder[]> {
    const readOne = (row: OrderRow | null) => this.readOrders(row ? [row] : []);
    return this.fetchAccount('order', readOne, { id: `/${coid}` });
  }
  _queryHistoricalOrderById(coid: string): Observable<records.ClientOrder[]> {
    // Keeps the rows with one of these three statuses and renames their fields to those of
    // `OrderRow`. The fields that aren't renamed, such as `coid` and `fee`, pass through in
    // `...row`.
    const readFills = (rows: FillRow[] | null) =>
      this.readOrders(
        (rows ?? [])
          .filter(({ status }) => ['PartiallyFilled', 'Filled', 'Canceled'].includes(status))
          .map(({ s, t, p, q, f, fa, ...row }) => ({
            ...row,
            symbol: s,
            time: t,
            orderPrice: p,
            orderQty: q,
            filledQty: f,
            feeAsset: fa,
          })),
      );
    return this.fetchAccount('order_fills', readFills, { id: `/${coid}` });
  }

  override createOrder(request: records.ClientOrderRequest): Observable<string> {
    const { pair, price, qty, side, type } = request;
    // Thrown directly, not through the observable, so the caller sees it before a request is sent.
    if (type !== 'limit') throw new Error(`Unsupported type: ${type}`);
    return this._createOrder(pair.symbol, price, qty, side, type, this._createOrderId());
  }
  _createOrder(
    symbol: string,
    price: number | string,
    qty: number | string,
    side: string,
    orderType: string,
    coid: string,
  ): Observable<string> {
    // Amounts are sent as decimal text without an exponent: 3e-7 has to become "0.0000003".
    const [orderPrice, orderQty] = [price, qty].map(plainNumber);
    const order = { symbol, orderPrice, orderQty, orderType, side };
    return this.changeOrder('POST', coid, order, ({ data }: Placed) => data?.coid);
  }

  /** Cancels an order or, without an id, every open order of the pair. */
  override cancelOrder({ pair, id }: records.ClientCancelRequest): Observable<string> {
    return id
      ? this._cancelOrder(pair.symbol, id, this._createOrderId())
      : this._cancelOrderBySymbol(pair.symbol);
  }
  /**
   * Two ids are involved: `origCoid` names the order to cancel, and `coid` belongs to this
   * request. The result is the id of the cancelled order.
   */
  _cancelOrder(symbol: string, origCoid: string, coid: string): Observable<string> {
    return this.changeOrder('DELETE', coid, { origCoid, symbol }, () => origCoid);
  }

  private changeOrder(
    method: 'POST' | 'DELETE',
    coid: string,
    order: { origCoid?: string; symbol: string },
    result: (answer: Placed) => string | undefined,
  ): Observable<string> {
    const { order: path = '' } = this.uriConfig.path.account;
    return this.withAccountPrefix((prefix) => {
      // Signed once for both headers and body: the `time` and `coid` in the body must be the same
      // values that the signature covers.
      const { time, headers } = this.signRequest(path, coid);
      const { origCoid, ...rest } = order;
      // `origCoid` is left out of the body when a new order is placed.
      const body = JSON.stringify({ coid, ...(origCoid && { origCoid }), time, ...rest });
      return this.answerOf(
        `[${method}] ${path.slice(1)}?${body}`,
        () => this._request(prefix, path, method, body, headers),
        (answer: Placed) =>
          answer.status === 'success' && answer.data?.success ? result(answer) : undefined,
      );
    });
  }

  _cancelOrderBySymbol(symbol: string): Observable<string> {
    const { order_all: path = '' } = this.uriConfig.path.account;
    const query = URLTool.toString({ symbol });
    type Canceled = Answer<{ total: number; canceled: number }>;
    return this.withAccountPrefix((prefix) =>
      this.answerOf(
        `[DELETE] ${URLTool.concat(path.slice(1), query)}`,
        () =>
          this._request(
            prefix,
            URLTool.concat(path, query),
            'DELETE',
            '',
            this.signRequest(path).headers,
          ),
        ({ status, data }: Canceled) =>
          status === 'success' && data && data.total === data.canceled ? 'success' : undefined,
      ),
    );
  }

  /**
   * Picks 32 characters independently. The highest index is 61, the last of the 62 characters.
   */
  _createOrderId(): string {
    return Array.from(
      { length: ID_LENGTH },
      () => ID_CHARACTERS[randomInt(0, ID_CHARACTERS.length - 1)],
    ).join('');
  }

  /** Skips orders that can't be read, so that all others can still be shown. */
  private readOrders(rows: readonly OrderRow[]): records.ClientOrder[] {
    return rows.flatMap((row) => {
      try {
        return [this._parseOrder(row)];
      } catch {
        return [];
      }
    });
  }
  _parseOrder(row: OrderRow): records.ClientOrder {
    // The comparison is case-sensitive: "buy" would throw, and `readOrders` would skip the row.
    // The rows carry no order type, so "limit" is filled in, the one type that `createOrder`
    // accepts.
    if (row.side !== 'Buy' && row.side !== 'Sell') throw new Error(`Unknown side: ${row.side}`);
    return {
      id: row.coid,
      pair: this.resolveSymbol(row.symbol),
      timestamp: row.time,
      side: row.side === 'Buy' ? 'buy' : 'sell',
      type: 'limit',
      status: this._orderStatus(row.status),
      price: Number(row.orderPrice),
      qty: Number(row.orderQty),
      execQty: Number(row.filledQty),
      commission: { qty: row.fee, currency: row.feeAsset },
    };
  }
  _orderStatus(status: string): records.ClientOrderStatus {
    const known = statuses.get(status);
    if (!known) throw new Error(`Unknown order status: ${status}`);
    return known;
  }
}
