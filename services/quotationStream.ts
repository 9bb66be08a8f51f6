/*
 * Serves market streams over WebSockets, with the protocol object supplying the path, the channels
 * and the way a selection changes. A subscribe frame stores a subscription for each channel it
 * names and pushes its values at once; a timer then repeats the push every second. Both ways turn
 * selections into tickers, let the channel make its frames from them and send those that aren't
 * empty. The connections live in the shared `quotations` map until their sockets close.
 */
import type { WebSocket } from 'ws';
import { onFrame } from './core/frames';
import { refusalCode, refuse } from './core/reply';
import type { Services } from './core/services';
import { anything, filledText, oneOf, record } from './core/shapes';
import { findMarket, type Prices, type Ticker, tickerOf } from './prices';
import type { QuotationConnection, Selection, Subscription } from './quotationConnections';
import { createTickerStorm } from './tickerStorm';

/** The two market streams differ in how clients subscribe and in how fields are called. */
export interface QuotationProtocol {
  readonly path: string;
  /** What a subscribe frame with this `data` leaves selected on its channel. */
  select(selected: readonly Selection[], data: unknown): readonly Selection[];
  readonly channels: Readonly<Record<string, MakeFrames>>;
}

/**
 * The `data` of a channel's frames, made from all selected tickers. `seconds` tells how much is
 * news to the client: all recent history after a subscription, later what came since.
 */
type MakeFrames = (
  tickers: readonly Ticker[],
  seconds: number,
  selections: readonly Selection[],
) => readonly unknown[][];

/**
 * The most seconds of history that one push covers.
 */
const HISTORY = 20;

const readFrame = record({ action: oneOf('subscribe'), channel: filledText, data: anything });

function tickersOf(prices: Prices, selections: readonly Selection[]): Ticker[] {
  const markets = selections.flatMap(({ exchange, base, quote }) =>
    base === undefined || quote === undefined
      ? prices.markets.filter((market) => market.exchange === exchange)
      : (findMarket(prices, exchange, base, quote) ?? []),
  );
  // Both lookups return the objects of `prices.markets` themselves, so the set removes a pair that
  // was selected both by name and through its whole exchange.
  return [...new Set(markets)].flatMap((market) => tickerOf(prices, market) ?? []);
}

const TICKERS = 'tickers.price';

/** Pushes the current values at once after a subscription, and then every second. */
export function serveQuotations(
  { sockets, state, log, everySecond, quotations }: Services,
  { path, select, channels }: QuotationProtocol,
): void {
  // The map is shared between streams, so each one picks its connections by path.
  const ownConnections = () => [...quotations].filter(([, connection]) => connection.path === path);

  const send = (
    socket: WebSocket,
    connection: QuotationConnection,
    channel: string,
    tickers: readonly Ticker[],
    news: number,
    selections: readonly Selection[],
  ): void => {
    for (const data of channels[channel]?.(tickers, news, selections) ?? []) {
      if (data.length > 0) socket.send(JSON.stringify({ channel, data }));
    }
    // Only ticker pushes count towards the totals and last prices of the connection.
    if (channel !== TICKERS) return;
    connection.tickers += tickers.length;
    for (const { exchange, base, quote, price } of tickers) {
      connection.lastPrices.set(`${exchange}/${base}/${quote}`, price);
    }
  };

  const push = (
    socket: WebSocket,
    connection: QuotationConnection,
    channel: string,
    subscription: Subscription,
  ): void => {
    const second = Math.floor(Date.now() / 1000);
    // A new subscription has `pushedAt` 0, so the difference is huge and the limit gives 20. A
    // push one second later gives 1.
    const news = Math.min(HISTORY, second - subscription.pushedAt);
    subscription.pushedAt = second;
    const tickers = tickersOf(state.prices, subscription.selections);
    send(socket, connection, channel, tickers, news, subscription.selections);
  };

  const subscribe = (socket: WebSocket, connection: QuotationConnection, sent: unknown): void => {
    const frame = readFrame(sent, 'frame');
    const { subscriptions } = connection;
    for (const channel of frame.channel.split(',')) {
      // A plain lookup would also find inherited names such as "constructor".
      if (!Object.hasOwn(channels, channel)) {
        refuse(refusalCode.malformed, `there is no channel ${channel}`);
      }
      // The protocol gets the earlier selections too, so it decides whether a frame adds to them
      // or replaces them.
      const selected = subscriptions.get(channel)?.selections ?? [];
      // Starting again from 0 makes a repeated subscription send the full history once more.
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

  // The callback looks up the connections and tickers anew each time, so it reflects current
  // subscriptions and prices. Connections without selected tickers are left out.
  const storm = createTickerStorm(state, () =>
    ownConnections().flatMap(([socket, connection]) => {
      const selections = connection.subscriptions.get(TICKERS)?.selections;
      const tickers = selections ? tickersOf(state.prices, selections) : [];
      if (tickers.length === 0) return [];
      return {
        tickers,
        // Sending directly, without `push`, leaves the `pushedAt` of the subscription as it is.
        send: (some: readonly Ticker[]) => send(socket, connection, TICKERS, some, 0, []),
      };
    }),
  );

  everySecond(() => {
    storm.update();
    for (const [socket, connection] of ownConnections()) {
      for (const [channel, subscription] of connection.subscriptions) {
        // During a storm the regular push leaves out this channel, while the other channels go on
        // as usual.
        if (channel === TICKERS && state.tickerStorm) continue;
        push(socket, connection, channel, subscription);
      }
    }
  });
}
