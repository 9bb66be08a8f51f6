import type { OrderBook } from '../../market/marketRecords';
import { toSymbol } from '../../pairs/exchangeSymbols';
import type { StreamTicker } from '../ExchangeClient';
import { exchangeHosts } from '../exchangeHosts';
import { exchangeClass } from './droppedExchange';
import { type PingTimer, startPings } from './pings';
import type { ReconnectingSocket } from './ReconnectingSocket';
import { type ExchangeKey, spotOnly } from './settings';
import { readLevels, transfer2ConnectorWebSocket } from './transfer2ConnectorWebSocket';

/**
 * An order book from the exchange's stream. `clean` is true for a whole book, and false when it
 * contains only the changed levels.
 */
interface GateioBook extends OrderBook {
  clean?: boolean;
}

const pairOf = (base: string, quote: string) => `${base}_${quote}`.toUpperCase();

/**
 * Creates a websocket request. Its id can be any number, because responses are never matched with
 * their requests.
 */
const request = (method: string, params: unknown[]) => ({
  id: Math.floor(Math.random() * 1001),
  method,
  params,
});

const ping = () => request('server.ping', []);

/**
 * The library sorts the exchange's requests into these groups, and has a setting for the address of
 * each group.
 */
const groups = ['spot', 'wallet', 'margin', 'account', 'unified', 'sub_accounts'] as const;

export class GateioEx extends transfer2ConnectorWebSocket(exchangeClass('gate')) {
  pingTickerInterval?: PingTimer;
  pingDepthInterval?: PingTimer;

  constructor({ key, secret, isCN }: ExchangeKey) {
    const hosts = exchangeHosts.gateIO;
    const rest = `${isCN ? hosts.restInChina : hosts.rest}/api/v4`;
    const urls = Object.fromEntries(groups.map((group) => [group, rest]));
    super({
      ...spotOnly,
      apiKey: key,
      secret,
      urls: { api: { public: urls, private: urls } },
      // Without `unifiedAccount`, the library would first request the type of the user's account.
      options: { ...spotOnly.options, unifiedAccount: false },
    });
    // Remove the header that contains the referral code of the library's author.
    delete this.headers['X-Gate-Channel-Id'];
    const shared = { connectUrl: () => exchangeHosts.gateIO.socket };
    this._webSocketConfig = {
      ticker: {
        ...shared,
        operationAfterConnected: (...opened) => this._subscribeTicker(...opened),
        operationWhenClosed: () => clearInterval(this.pingTickerInterval),
        onWebSocketResponse: (base, quote, data, stream) => {
          const text = String(data);
          const { method, params } = JSON.parse(text);
          const isTicker = method === 'ticker.update' && params?.length >= 2;
          if (isTicker && params[0] === pairOf(base, quote)) {
            stream.next(this._parseTicker(base, quote, text));
          }
        },
      },
      depth: {
        ...shared,
        operationAfterConnected: (...opened) => this._subscribeDepth(...opened),
        operationWhenClosed: () => clearInterval(this.pingDepthInterval),
        onWebSocketResponse: (base, quote, data, stream) => {
          const text = String(data);
          const { method, params } = JSON.parse(text);
          const isBook = method === 'depth.update' && params?.length >= 3;
          if (isBook && params[2] === pairOf(base, quote)) {
            stream.next(this._parseDepth(base, quote, text));
          }
        },
      },
    };
  }

  _subscribeTicker(base: string, quote: string, socket: ReconnectingSocket): void {
    socket.send(JSON.stringify(request('ticker.subscribe', [pairOf(base, quote)])));
    clearInterval(this.pingTickerInterval);
    this.pingTickerInterval = startPings(this, socket, ping);
  }
  _subscribeDepth(base: string, quote: string, socket: ReconnectingSocket): void {
    socket.send(JSON.stringify(request('depth.subscribe', [pairOf(base, quote), 20, '0.0001'])));
    clearInterval(this.pingDepthInterval);
    this.pingDepthInterval = startPings(this, socket, ping);
  }

  override _parseTicker(base: string, quote: string, text: string): StreamTicker {
    const [, data] = JSON.parse(text).params;
    return {
      symbol: toSymbol(base, quote),
      base,
      quote,
      latest: Number(data.last),
      high: Number(data.high),
      low: Number(data.low),
      baseVol: data.baseVolume,
      quoteVol: data.quoteVolume,
    };
  }
  _parseDepth(base: string, quote: string, text: string): GateioBook {
    const [clean, { bids, asks }] = JSON.parse(text).params;
    return { base, quote, bids: readLevels(bids), asks: readLevels(asks), clean };
  }
}
