import type { WebSocket } from 'ws';
import { onFrame } from './core/frames';
import { refusalCode, refuse } from './core/reply';
import type { Services } from './core/services';
import { anything, filledText, oneOf, record } from './core/shapes';
import { findMarket, type Prices, type Ticker, tickerOf } from './prices';

/** A pair, or all pairs of an exchange when it names none. */
export interface Selection {
  readonly exchange: string;
  readonly base?: string | undefined;
  readonly quote?: string | undefined;
}

/** The two market streams differ in how clients subscribe and in how fields are called. */
export interface Dialect {
  readonly path: string;
  /** What a subscribe frame with this `data` leaves selected on its channel. */
  select(held: readonly Selection[], data: unknown): readonly Selection[];
  readonly channels: Readonly<Record<string, MakeFrames>>;
}

/**
 * The `data` of a channel's frames, made from all selected tickers. `seconds` tells how much is
 * news to the client: all recent history after a subscription, later what came since.
 */
type MakeFrames = (tickers: readonly Ticker[], seconds: number) => readonly unknown[][];

interface Subscription {
  readonly selections: readonly Selection[];
  pushedAt: number;
}

const HISTORY = 20;

const readFrame = record({ action: oneOf('subscribe'), channel: filledText, data: anything });

function tickersOf(prices: Prices, selections: readonly Selection[]): Ticker[] {
  const markets = selections.flatMap(({ exchange, base, quote }) =>
    base === undefined || quote === undefined
      ? prices.markets.filter((market) => market.exchange === exchange)
      : (findMarket(prices, exchange, base, quote) ?? []),
  );
  return [...new Set(markets)].flatMap((market) => tickerOf(prices, market) ?? []);
}

/** Pushes the current values at once after a subscription, and then every second. */
export function playQuotations(
  { sockets, state, log, everySecond }: Services,
  { path, select, channels }: Dialect,
): void {
  const open = new Map<WebSocket, Map<string, Subscription>>();

  const push = (socket: WebSocket, channel: string, subscription: Subscription): void => {
    const second = Math.floor(Date.now() / 1000);
    const news = Math.min(HISTORY, second - subscription.pushedAt);
    subscription.pushedAt = second;
    const tickers = tickersOf(state.prices, subscription.selections);
    for (const data of channels[channel]?.(tickers, news) ?? []) {
      if (data.length > 0) socket.send(JSON.stringify({ channel, data }));
    }
  };

  const subscribe = (socket: WebSocket, sent: unknown): void => {
    const frame = readFrame(sent, 'frame');
    for (const channel of frame.channel.split(',')) {
      if (!Object.hasOwn(channels, channel)) {
        refuse(refusalCode.malformed, `there is no channel ${channel}`);
      }
      const held = open.get(socket)?.get(channel)?.selections ?? [];
      const subscription = { selections: select(held, frame.data), pushedAt: 0 };
      open.get(socket)?.set(channel, subscription);
      push(socket, channel, subscription);
    }
  };

  sockets.on('webSocketHost', path, () => (socket) => {
    open.set(socket, new Map());
    socket.on('close', () => open.delete(socket));
    onFrame(socket, log, (frame) => subscribe(socket, frame));
  });

  everySecond(() => {
    for (const [socket, subscriptions] of open) {
      for (const [channel, subscription] of subscriptions) push(socket, channel, subscription);
    }
  });
}
