/*
 * Reads Fcoin's list of pairs over HTTP, and its prices and order books from websocket streams.
 * The constructor registers handlers for two streams, ticker and depth. Once a socket opens, its
 * handler subscribes to the pair's channel and starts pings; incoming messages are filtered,
 * parsed and passed to the stream; closing stops the pings. The two streams keep separate timers,
 * so that closing one leaves the other's pings running.
 */
import { firstValueFrom, type Observable } from 'rxjs';
import { asReceived, createGetRequestObservable } from '../../http/transport';
import type { OrderBook, OrderBookLevel } from '../../market/marketRecords';
import { toSymbol } from '../../pairs/exchangeSymbols';
import type { StreamTicker } from '../ExchangeClient';
import { exchangeHosts } from '../exchangeHosts';
import { exchangeClass } from './droppedExchange';
import { smallestStep } from './figures';
import type { LibraryMarket, Row } from './library';
import { type PingTimer, startPings } from './pings';
import type { ReconnectingSocket } from './ReconnectingSocket';
import { type ExchangeKey, spotMarketOf } from './settings';
import { transfer2ConnectorWebSocket } from './transfer2ConnectorWebSocket';

interface SymbolRow extends Row {
  base_currency: string;
  quote_currency: string;
  tradeable: boolean;
  market_order_enabled: boolean;
  price_decimal: number;
  amount_decimal: number;
}

interface SymbolList {
  status: string;
  data?: { symbols: Record<string, SymbolRow> };
}

/** The pair's name in the exchange's channels, which must be in lower case. */
const pairOf = (base: string, quote: string) => (base + quote).toLowerCase();

/**
 * Reads one side of an order book, which the exchange sends as a flat list of alternating prices
 * and quantities. Skips a last price without quantity.
 */
function readFlatLevels(values: readonly unknown[] | undefined): OrderBookLevel[] {
  const levels: OrderBookLevel[] = [];
  for (let index = 0; index + 1 < (values?.length ?? 0); index += 2) {
    levels.push({ price: Number(values?.[index]), quantity: Number(values?.[index + 1]) });
  }
  return levels;
}

export class FcoinEx extends transfer2ConnectorWebSocket(exchangeClass('fcoin')) {
  pingTickerInterval?: PingTimer;
  pingDepthInterval?: PingTimer;

  constructor({ key, secret }: ExchangeKey) {
    super({ apiKey: key, secret });
    const shared = { connectUrl: () => exchangeHosts.fcoin.socket };
    this._webSocketConfig = {
      ticker: {
        ...shared,
        operationAfterConnected: (...opened) => this._subscribeTicker(...opened),
        operationWhenClosed: () => clearInterval(this.pingTickerInterval),
        onWebSocketResponse: (base, quote, data, stream) => {
          const text = String(data);
          // The socket also receives messages without prices, such as replies to pings. Only one
          // with a `ticker` field may reach the parser, which reads that field as a list.
          if ('ticker' in JSON.parse(text)) stream.next(this._parseTicker(base, quote, text));
        },
      },
      depth: {
        ...shared,
        operationAfterConnected: (...opened) => this._subscribeDepth(...opened),
        operationWhenClosed: () => clearInterval(this.pingDepthInterval),
        onWebSocketResponse: (base, quote, data, stream) => {
          const text = String(data);
          // Uses the `bids` field to recognise an order book, and ignores the other messages on
          // this socket.
          if ('bids' in JSON.parse(text)) stream.next(this._parseDepth(base, quote, text));
        },
      },
    };
  }

  getSymbolList(): Observable<SymbolList> {
    const url = `${exchangeHosts.fcoin.web}/openapi/v2/symbols`;
    return createGetRequestObservable(url, undefined, asReceived<SymbolList>);
  }

  override async fetchMarkets(): Promise<LibraryMarket[]> {
    const { status, data } = await firstValueFrom(this.getSymbolList());
    // An answer with another status gives an empty list of markets instead of an exception.
    if (status !== 'ok') return [];
    const limitsOfSymbol = this.options.limits as Record<string, object> | undefined;
    return Object.entries(data?.symbols ?? {}).map(([id, row]) => {
      const { base_currency: baseId, quote_currency: quoteId } = row;
      const market = spotMarketOf(this, { id, baseId, quoteId });
      const step = smallestStep(row.price_decimal);
      // In the limits, later arguments win: the figures from the exchange's row are laid over
      // those configured for the symbol. With 2 price decimals, the highest price is 10 ** 2 =
      // 100.
      return {
        ...market,
        active: row.tradeable,
        marketOrderEnable: row.market_order_enabled,
        precision: { price: row.price_decimal, amount: row.amount_decimal },
        limits: this.deepExtend({}, limitsOfSymbol?.[market.symbol], {
          price: { min: step, max: 10 ** row.price_decimal },
          amount: {
            min: this.safeFloat(row, 'limit_amount_min'),
            max: this.safeFloat(row, 'limit_amount_max'),
          },
        }),
        info: row,
      };
    });
  }

  _subscribeDepth(base: string, quote: string, socket: ReconnectingSocket): void {
    // A reconnected socket subscribes again. Without this line, the timer of the previous
    // connection would keep running, and its handle would be lost when the field is overwritten.
    clearInterval(this.pingDepthInterval);
    this.pingDepthInterval = this.subscribe(`depth.L20.${pairOf(base, quote)}`, 'id1', socket);
  }
  _subscribeTicker(base: string, quote: string, socket: ReconnectingSocket): void {
    clearInterval(this.pingTickerInterval);
    this.pingTickerInterval = this.subscribe(`ticker.${pairOf(base, quote)}`, 'id2', socket);
  }
  private subscribe(channel: string, id: string, socket: ReconnectingSocket): PingTimer {
    socket.send(JSON.stringify({ cmd: 'sub', args: [channel] }));
    const ping = { cmd: 'ping', args: [Date.now()], id };
    return startPings(this, socket, () => ping);
  }

  _parseDepth(base: string, quote: string, text: string): OrderBook {
    const { bids, asks } = JSON.parse(text);
    return { base, quote, bids: readFlatLevels(bids), asks: readFlatLevels(asks) };
  }
  override _parseTicker(base: string, quote: string, text: string): StreamTicker {
    const { ticker } = JSON.parse(text);
    // The ticker is a plain list, whose values are known by position only. The four gaps skip
    // positions 2 to 5, so the price of 24 hours ago is at position 6 and the quote volume at 10,
    // counted from 0. Removing a gap would shift all later fields.
    const [latest, latestAmount, , , , , prev24HPrice, high, low, baseVol, quoteVol] =
      ticker.map(Number);
    return {
      symbol: toSymbol(base, quote),
      base,
      quote,
      latest,
      latestAmount,
      prev24HPrice,
      high,
      low,
      baseVol,
      quoteVol,
    };
  }
}
