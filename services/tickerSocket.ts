/*
 * Answers questions about market prices over WebSockets, at once and then again every second. The
 * path of a connection decides how its frame is read and which markets it selects. A shared map
 * keeps the latest question of a socket as a function rather than a result, so the timer looks up
 * markets and tickers afresh for each push.
 */
import type { WebSocket } from 'ws';
import { onFrame } from './core/frames';
import type { Services } from './core/services';
import { filledText, record } from './core/shapes';
import { readPairs } from './market';
import { findMarket, type Market, type Prices, tickerOf } from './prices';
import { tickerRow } from './tickerRow';

const readCoin = record({ base: filledText });
const readExchange = record({ market: filledText });

/** Each endpoint takes one question and answers it every second until the client leaves. */
const questions: Readonly<Record<string, (prices: Prices, frame: unknown) => Market[]>> = {
  '/ws/ticker/list': (prices, frame) => {
    const { base } = readCoin(frame, 'frame');
    return prices.markets.filter((market) => market.base === base);
  },
  '/ws/ticker/market': (prices, frame) => {
    const { market: exchange } = readExchange(frame, 'frame');
    return prices.markets.filter((market) => market.exchange === exchange);
  },
  '/ws/ticker': (prices, frame) =>
    readPairs(frame, 'frame').mbq.flatMap(
      ({ market, base, quote }) => findMarket(prices, market, base, quote) ?? [],
    ),
};

export function tickerSocket({ sockets, state, log, everySecond }: Services): void {
  const asked = new Map<WebSocket, () => Market[]>();

  const push = (socket: WebSocket, markets: Market[]): void => {
    // Markets without a ticker are dropped, so the answer can have fewer rows than there are
    // matches.
    const tickers = markets.flatMap((market) => tickerOf(state.prices, market) ?? []);
    socket.send(JSON.stringify({ code: 0, data: tickers.map(tickerRow) }));
  };

  for (const [path, find] of Object.entries(questions)) {
    sockets.on('tickerSocket', path, () => (socket) => {
      socket.on('close', () => asked.delete(socket));
      onFrame(socket, log, (frame) => {
        // This comes before the socket is stored: if `find` throws, an earlier question of the
        // socket stays in place.
        push(socket, find(state.prices, frame));
        asked.set(socket, () => find(state.prices, frame));
      });
    });
  }

  everySecond(() => {
    for (const [socket, find] of asked) push(socket, find());
  });
}
