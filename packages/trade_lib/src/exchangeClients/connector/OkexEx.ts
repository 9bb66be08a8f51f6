import type { OrderBook } from '../../market/marketRecords';
import { toSymbol } from '../../pairs/exchangeSymbols';
import type { StreamTicker } from '../ExchangeClient';
import { exchangeHosts } from '../exchangeHosts';
import { exchangeClass } from './droppedExchange';
import { inflateFrame } from './frames';
import type { LibraryConfig, LibraryExchange } from './library';
import { type PingTimer, startPings } from './pings';
import type { ReconnectingSocket } from './ReconnectingSocket';
import { spotOnly } from './settings';
import {
  readLevels,
  transfer2ConnectorWebSocket,
  type WireLevel,
} from './transfer2ConnectorWebSocket';

interface ChannelFrame {
  channel?: string;
  data?: { result?: unknown; bids?: WireLevel[]; asks?: WireLevel[] } | null;
}

const firstFrame = (text: string): ChannelFrame | undefined => {
  const frames: unknown = JSON.parse(text);
  return Array.isArray(frames) ? frames[0] : undefined;
};

const isSubscriptionRejected = ({ data }: ChannelFrame) =>
  !!data && 'result' in data && !data.result;

const ping = () => ({ event: 'ping' });

export class OkexEx extends transfer2ConnectorWebSocket(exchangeClass('okx')) {
  pingTickerInterval?: PingTimer;
  pingDepthInterval?: PingTimer;

  constructor(config: LibraryConfig = {}) {
    super({ ...spotOnly, ...config });
    const shared = { connectUrl: () => exchangeHosts.okex.socket };
    this._webSocketConfig = {
      ticker: {
        ...shared,
        fixOptionWhenWebSocketCreated: () => this._wsTicker?.receiveBytes(),
        operationAfterConnected: (...opened) => this._subscribeTicker(...opened),
        operationWhenClosed: () => clearInterval(this.pingTickerInterval),
        onWebSocketResponse: (base, quote, data, stream) => {
          const text = inflateFrame(data);
          const frame = firstFrame(text);
          if (!frame?.data) return;
          // A frame of a ticker channel that has a `result` is the response to the subscription,
          // not a ticker.
          const isTicker = frame.channel?.endsWith('_ticker') && !('result' in frame.data);
          if (isSubscriptionRejected(frame)) this._wsTicker?.reconnect();
          else if (isTicker) stream.next(this._parseTicker(base, quote, text));
        },
      },
      depth: {
        ...shared,
        fixOptionWhenWebSocketCreated: () => this._wsDepth?.receiveBytes(),
        operationAfterConnected: (...opened) => this._subscribeDepth(...opened),
        operationWhenClosed: () => clearInterval(this.pingDepthInterval),
        onWebSocketResponse: (base, quote, data, stream) => {
          const text = inflateFrame(data);
          const frame = firstFrame(text);
          if (!frame?.data) return;
          if (frame.data.asks) stream.next(this._parseDepth(base, quote, text));
          else if (isSubscriptionRejected(frame)) this._wsDepth?.reconnect();
        },
      },
    };
  }

  /**
   * Creates an order with a random `clientOrderId`. Without one, the library would add its author's
   * referral code.
   */
  override createOrder(
    ...[symbol, type, side, amount, price, params]: Parameters<LibraryExchange['createOrder']>
  ) {
    const paramsWithId = { clientOrderId: this.uuid16(), ...params };
    return super.createOrder(symbol, type, side, amount, price, paramsWithId);
  }

  _subscribeTicker(base: string, quote: string, socket: ReconnectingSocket): void {
    this.subscribe(`${base}_${quote}_ticker`, socket);
    clearInterval(this.pingTickerInterval);
    this.pingTickerInterval = startPings(this, socket, ping);
  }
  _subscribeDepth(base: string, quote: string, socket: ReconnectingSocket): void {
    this.subscribe(`${base}_${quote}_depth_20`, socket);
    clearInterval(this.pingDepthInterval);
    this.pingDepthInterval = startPings(this, socket, ping);
  }
  private subscribe(channel: string, socket: ReconnectingSocket): void {
    // The exchange accepts the names of channels only in lower case.
    const name = `ok_sub_spot_${channel.toLowerCase()}`;
    socket.send(JSON.stringify({ event: 'addChannel', channel: name }));
  }

  override _parseTicker(base: string, quote: string, text: string): StreamTicker {
    const [{ data }] = JSON.parse(text);
    return {
      symbol: toSymbol(base, quote),
      base,
      quote,
      latest: Number(data.last),
      high: Number(data.high),
      low: Number(data.low),
      baseVol: data.vol,
    };
  }
  _parseDepth(base: string, quote: string, text: string): OrderBook {
    const data = firstFrame(text)?.data;
    return { base, quote, bids: readLevels(data?.bids), asks: readLevels(data?.asks) };
  }
}
