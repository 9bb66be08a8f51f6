/*
 * Serves a WebSocket stream of market data, with the channels and field names supplied by a
 * `QuotationProtocol`. A client's frame reaches `subscribe`, which stores the selections for each
 * channel and calls `push`; that works out the tickers and the unseen seconds, and `send` writes
 * the frames. Every second the same `push` runs again for the connections of this path.
 * Connections stay in the shared `quotations` map until their socket closes. While a ticker storm
 * is set, it takes over the price channel and calls `send` directly.
 */
import type { WebSocket } from 'ws';
import { onFrame } from '../core/frames';
import { refusalCode, refuse } from '../core/reply';
import type { Services } from '../core/services';
import { anything, filledText, oneOf, record } from '../core/shapes';
import { findMarket, type Ticker, tickerOf } from '../markets/prices';
import type { ServicesState } from '../state';
import type { QuotationConnection, Selection, Subscription } from './quotationConnections';
import { createTickerStorm } from './tickerStorm';

/**
 * What differs between the two quotation streams: how clients subscribe, and the names of the
 * fields.
 */
export interface QuotationProtocol {
  /**
   * Also tells the connections of the two streams apart in the shared map, so each protocol needs
   * its own path.
   */
  readonly path: string;
  /**
   * Returns what a client has selected in a channel, after it has sent a subscribe frame with this
   * `data`.
   */
  select(selected: readonly Selection[], data: unknown): readonly Selection[];
  readonly channels: Readonly<Record<string, MakeFrames>>;
}

/** Creates the `data` of a channel's frames. */
type MakeFrames = (update: Update) => readonly unknown[][];

/** The data for one client in one channel. */
interface Update {
  /**
   * Needed beside the tickers because only a selection knows the interval of a candle.
   */
  readonly selections: readonly Selection[];
  /** The tickers of all selected pairs. */
  readonly tickers: readonly Ticker[];
  /**
   * The time that the client hasn't seen yet: the recent history after a subscription, later the
   * time since the last push.
   */
  readonly seconds: number;
}

/**
 * Caps `seconds`, so that a `pushedAt` of 0 asks for 20 seconds and not for all the time since
 * 1970.
 */
const HISTORY_SECONDS = 20;

const readFrame = record({ action: oneOf('subscribe'), channel: filledText, data: anything });

function tickersOf(
  { prices, unquotedPairs }: ServicesState,
  selections: readonly Selection[],
): Ticker[] {
  const markets = selections.flatMap(({ exchange, base, quote }) =>
    base === undefined || quote === undefined
      ? prices.markets.filter((market) => market.exchange === exchange)
      : (findMarket(prices, exchange, base, quote) ?? []),
  );
  // The Set drops a market that two selections reach, such as a pair and its whole exchange.
  return [...new Set(markets)]
    .filter(({ exchange, base, quote }) => !unquotedPairs.has(`${exchange}/${base}/${quote}`))
    .flatMap((market) => tickerOf(prices, market) ?? []);
}

/**
 * Both protocols must use this exact key, because the counter, the last prices and the storm
 * depend on it.
 */
const TICKERS = 'tickers.price';

/** Pushes the current values at once after a subscription, and then every second. */
export function serveQuotations(
  { sockets, state, log, everySecond, quotations }: Services,
  { path, select, channels }: QuotationProtocol,
): void {
  const ownConnections = () => [...quotations].filter(([, connection]) => connection.path === path);

  const send = (
    socket: WebSocket,
    connection: QuotationConnection,
    channel: string,
    update: Update,
  ): void => {
    for (const data of channels[channel]?.(update) ?? []) {
      // An empty list sends no frame, for example when no second has passed since the last trades.
      if (data.length > 0) socket.send(JSON.stringify({ channel, data }));
    }
    if (channel !== TICKERS) return;
    connection.tickers += update.tickers.length;
    for (const { exchange, base, quote, price } of update.tickers) {
      connection.lastPrices.set(`${exchange}/${base}/${quote}`, price);
    }
  };

  const push = (
    socket: WebSocket,
    connection: QuotationConnection,
    channel: string,
    subscription: Subscription,
  ): void => {
    const now = Math.floor(Date.now() / 1000);
    // A new subscription gets 20; one last pushed at 1000 gets 1 when the clock shows 1001.
    const seconds = Math.min(HISTORY_SECONDS, now - subscription.pushedAt);
    subscription.pushedAt = now;
    const { selections } = subscription;
    const tickers = tickersOf(state, selections);
    send(socket, connection, channel, { tickers, seconds, selections });
  };

  const subscribe = (socket: WebSocket, connection: QuotationConnection, sent: unknown): void => {
    const frame = readFrame(sent, 'frame');
    const { subscriptions } = connection;
    for (const channel of frame.channel.split(',')) {
      // `hasOwn` keeps inherited names such as `toString` from passing as channels.
      if (!Object.hasOwn(channels, channel)) {
        refuse(refusalCode.malformed, `there is no channel ${channel}`);
      }
      const selected = subscriptions.get(channel)?.selections ?? [];
      // Starting again at 0 gives a client that subscribes anew the full history once more.
      const subscription = { selections: select(selected, frame.data), pushedAt: 0 };
      subscriptions.set(channel, subscription);
      push(socket, connection, channel, subscription);
    }
  };

  sockets.on('webSocketHost', path, () => (socket) => {
    const connection = { path, subscriptions: new Map(), lastPrices: new Map(), tickers: 0 };
    quotations.set(socket, connection);
    socket.on('close', () => quotations.delete(socket));
    onFrame(socket, log, (frame) => subscribe(socket, connection, frame));
  });

  const storm = createTickerStorm(state, () =>
    ownConnections().flatMap(([socket, connection]) => {
      const selections = connection.subscriptions.get(TICKERS)?.selections;
      const tickers = selections ? tickersOf(state, selections) : [];
      if (tickers.length === 0) return [];
      return {
        tickers,
        // The price channel reads only the tickers, so the other two values can stay empty.
        send: (changed: readonly Ticker[]) =>
          send(socket, connection, TICKERS, { tickers: changed, seconds: 0, selections: [] }),
      };
    }),
  );

  everySecond(() => {
    storm.update();
    for (const [socket, connection] of ownConnections()) {
      for (const [channel, subscription] of connection.subscriptions) {
        // This tests the object and not its rate: with 0 ticks the storm sends nothing either, so
        // prices stand still.
        if (channel === TICKERS && state.tickerStorm) continue;
        push(socket, connection, channel, subscription);
      }
    }
  });
}
