import type { WebSocket } from 'ws';
import { onFrame } from '../core/frames';
import type { Services } from '../core/services';
import { filledText, record } from '../core/shapes';
import { findMarket, type Market, type Prices, type Ticker, tickerOf } from '../markets/prices';
import { tickerRow } from '../markets/tickerRow';
import { readPairs } from '../markets/tickers';

const readCoin = record({ base: filledText });
const readExchange = record({ market: filledText });

const tickersOf = (prices: Prices, markets: readonly Market[]): Ticker[] =>
  markets.flatMap((market) => tickerOf(prices, market) ?? []);

/** A ticker with its volume in dollars, by which clients compare the markets of a coin. */
const comparableRow = (ticker: Ticker) => ({
  ...tickerRow(ticker),
  volume_to: Math.round(ticker.baseVolume * ticker.fiat),
});

/**
 * The functions that find the tickers for a client's frame, by the path of the socket. The tickers
 * are sent every second until the client disconnects.
 */
const endpoints: Readonly<Record<string, (prices: Prices, frame: unknown) => object[]>> = {
  '/ws/ticker/list': (prices, frame) => {
    // Remove the ending ".SWAP": clients may send the name of a perpetual instead of its coin.
    const coin = readCoin(frame, 'frame').base.replace(/\.SWAP$/, '');
    const markets = prices.markets.filter((market) => market.base === coin);
    return tickersOf(prices, markets).map(comparableRow);
  },
  '/ws/ticker/market': (prices, frame) => {
    const { market: exchange } = readExchange(frame, 'frame');
    const markets = prices.markets.filter((market) => market.exchange === exchange);
    return tickersOf(prices, markets).map(tickerRow);
  },
  '/ws/ticker': (prices, frame) => {
    const markets = readPairs(frame, 'frame').mbq.flatMap(
      ({ market, base, quote }) => findMarket(prices, market, base, quote) ?? [],
    );
    return tickersOf(prices, markets).map(tickerRow);
  },
};

export function tickerSocket({ sockets, state, log, everySecond }: Services): void {
  const repliesBySocket = new Map<WebSocket, () => object[]>();

  const push = (socket: WebSocket, data: object[]): void =>
    socket.send(JSON.stringify({ code: 0, data }));

  for (const [path, answer] of Object.entries(endpoints)) {
    sockets.on('tickerSocket', path, () => (socket) => {
      socket.on('close', () => repliesBySocket.delete(socket));
      onFrame(socket, log, (frame) => {
        push(socket, answer(state.prices, frame));
        repliesBySocket.set(socket, () => answer(state.prices, frame));
      });
    });
  }

  everySecond(() => {
    for (const [socket, answer] of repliesBySocket) push(socket, answer());
  });
}
