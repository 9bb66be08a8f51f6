import { defer, type Observable, Subject } from 'rxjs';
import { hmac } from '../../keys/hmac';
import type { OrderBook } from '../../market/marketRecords';
import { toSymbol } from '../../pairs/exchangeSymbols';
import type { StreamTicker } from '../ExchangeClient';
import { PrecisionMode } from '../ExchangeClient';
import { exchangeHosts } from '../exchangeHosts';
import { exchangeClass } from './droppedExchange';
import { smallestStep } from './figures';
import { unpackFrame } from './frames';
import { ExchangeError, type LibraryMarket, type LibraryOrder, type Row } from './library';
import type { ReconnectingSocket } from './ReconnectingSocket';
import { type ExchangeKey, spotMarketOf, spotOnly } from './settings';
import {
  readLevels,
  type StreamConfig,
  transfer2ConnectorWebSocket,
} from './transfer2ConnectorWebSocket';

interface SymbolRow extends Row {
  'base-currency': string;
  'quote-currency': string;
  'amount-precision': number;
  'price-precision': number;
  'min-order-amt'?: number | string;
  'min-order-value'?: number | string;
}

type OrderQuery = [symbol?: string, since?: number, limit?: number, params?: object];

/**
 * The library puts this id into every order. Without the setting, it would put its author's
 * referral code there.
 */
const clientOrderPrefix = { broker: { id: 'kv' } };

const COIN_WITHOUT_FEES = 'OMG';
const FEE_RATE = 0.002;

export class HuobiProEx extends transfer2ConnectorWebSocket(exchangeClass('htx')) {
  declare spotPublicGetV1CommonSymbols: (params?: object) => Promise<{ data?: SymbolRow[] }>;
  declare fetchSpotOrdersByStates: (
    states: string,
    ...query: OrderQuery
  ) => Promise<LibraryOrder[]>;
  declare fetchTradingLimits: (symbols: string[]) => Promise<Record<string, LibraryMarket>>;
  /** The user's key, with which the stream of the user's account signs in. */
  readonly api: ExchangeKey;
  readonly webSocketEndPoint: string;

  constructor(key: ExchangeKey) {
    const hosts = exchangeHosts.huobi;
    const rest = key.isCN ? hosts.restInChina : hosts.rest;
    super({
      ...spotOnly,
      apiKey: key.key,
      secret: key.secret,
      urls: { api: { market: rest, public: rest, private: rest, spot: rest } },
      options: { defaultType: 'spot', ...clientOrderPrefix },
      precisionMode: PrecisionMode.decimals,
    });
    this.api = key;
    this.webSocketEndPoint = key.isCN ? hosts.socketInChina : hosts.socket;
    this._webSocketConfig = {
      ticker: this.streamOf('Ticker', (...frame) => this._parseTicker(...frame)),
      depth: this.streamOf('Depth', (...frame) => this._parseDepth(...frame)),
    };
  }

  private streamOf<Value>(
    kind: 'Ticker' | 'Depth',
    parse: (base: string, quote: string, text: string) => Value,
  ): StreamConfig<Value> {
    const socket = () => this[`_ws${kind}`];
    return {
      connectUrl: () => `${this.webSocketEndPoint}/ws`,
      fixOptionWhenWebSocketCreated: () => socket()?.receiveBytes(),
      operationAfterConnected: (...opened) => this[`_subscribe${kind}`](...opened),
      onWebSocketResponse: (base, quote, data, stream) => {
        const text = unpackFrame(data);
        const frame = JSON.parse(text);
        if ('status' in frame) {
          if (frame.status !== 'ok') socket()?.reconnect();
        } else if ('ping' in frame) {
          socket()?.send(JSON.stringify({ pong: frame.ping }));
        } else if ('tick' in frame) {
          stream.next(parse(base, quote, text));
        }
      },
    };
  }

  /**
   * Fetches the closed orders of a pair. Orders that were cancelled after being partly filled count
   * as closed, too.
   */
  override fetchClosedOrders(
    ...[symbol, since, limit, params]: OrderQuery
  ): Promise<LibraryOrder[]> {
    // With a start time of 0, the library would only search two days in 1970.
    return this.fetchSpotOrdersByStates(
      'filled,partial-canceled',
      symbol,
      since || undefined,
      limit,
      params,
    );
  }

  override async fetchMarkets(params: object = {}): Promise<LibraryMarket[]> {
    const { data } = await this.spotPublicGetV1CommonSymbols(params);
    if (!data?.length) {
      throw new ExchangeError(
        `${this.id} publicGetCommonSymbols returned empty response: ${JSON.stringify(data)}`,
      );
    }
    return data.map((row) => this.marketOf(row));
  }

  private marketOf(row: SymbolRow): LibraryMarket {
    const { 'base-currency': baseId, 'quote-currency': quoteId } = row;
    const market = spotMarketOf(this, { id: baseId + quoteId, baseId, quoteId });
    const amount = row['amount-precision'];
    const price = row['price-precision'];
    const fee = market.base === COIN_WITHOUT_FEES ? 0 : FEE_RATE;
    return {
      ...market,
      active: true,
      precision: { amount, price },
      taker: fee,
      maker: fee,
      limits: {
        amount: { min: this.safeFloat(row, 'min-order-amt', smallestStep(amount)) },
        price: { min: smallestStep(price) },
        cost: { min: this.safeFloat(row, 'min-order-value', 0) },
      },
      info: row,
    };
  }

  refreshTradingLimitInfoWithSymbol(
    base: string,
    quote: string,
  ): Observable<Record<string, LibraryMarket>> {
    return defer(() => this.fetchTradingLimits([toSymbol(base, quote)]));
  }

  // The exchange accepts the pair only in lower case.
  _subscribeTicker(base: string, quote: string, socket: ReconnectingSocket): void {
    const pair = (base + quote).toLowerCase();
    socket.send(JSON.stringify({ sub: `market.${pair}.kline.1min`, id: 'id2' }));
  }
  _subscribeDepth(base: string, quote: string, socket: ReconnectingSocket): void {
    const pair = (base + quote).toLowerCase();
    socket.send(JSON.stringify({ sub: `market.${pair}.depth.step0`, id: 'id1' }));
  }

  /** The account stream. Its events aren't used yet: the client only signs in and answers pings. */
  override webSocketOrder(_base: string, _quote: string): Observable<never> {
    this._stop = false;
    this._webSocketOrderClose();
    const stream = new Subject<never>();
    const socket = this.openSocket('Order', `${this.webSocketEndPoint}/ws/v1`, {
      stream,
      onOpen: (opened) => opened.send(JSON.stringify(this._getSignRequest())),
      onMessage: (data) => {
        const frame = JSON.parse(unpackFrame(data));
        if (frame.op === 'auth') {
          socket.send(JSON.stringify({ op: 'sub', cid: 'id3', topic: 'accounts' }));
        } else if ('ping' in frame) {
          socket.send(JSON.stringify({ pong: frame.ping }));
        }
      },
    });
    socket.receiveBytes();
    return stream.asObservable();
  }

  override _parseTicker(base: string, quote: string, text: string): StreamTicker {
    const { close, amount, high, low } = JSON.parse(text).tick;
    return {
      symbol: toSymbol(base, quote),
      base,
      quote,
      latest: Number(close),
      latestAmount: Number(amount),
      high: Number(high),
      low: Number(low),
    };
  }
  _parseDepth(base: string, quote: string, text: string): OrderBook {
    const { bids, asks } = JSON.parse(text).tick;
    return { base, quote, bids: readLevels(bids), asks: readLevels(asks) };
  }

  _getSignRequest(): Record<string, string> {
    this.checkRequiredCredentials();
    const signed = {
      AccessKeyId: this.api.key,
      SignatureMethod: 'HmacSHA256',
      SignatureVersion: '2',
      Timestamp: this.ymdhms(this.milliseconds(), 'T'),
    };
    const text = ['GET', exchangeHosts.huobi.signedName, '/ws/v1', this.urlencode(signed)].join(
      '\n',
    );
    return { op: 'auth', ...signed, Signature: hmac(text, this.api.secret) };
  }
}
