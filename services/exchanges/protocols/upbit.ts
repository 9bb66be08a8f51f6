/*
 * Translates GET requests for pairs, tickers, order books and trades into calls of the shared
 * `ExchangeCore`, and renames the results to this exchange's fields. Market ids are converted in
 * both directions, by `idOf` and `pairOf`. There is no `connect`, so the server closes WebSockets
 * opened for this exchange.
 */
import type { ExchangeCore, MarketPair } from '../exchangeCore';
import { bookUnits } from '../format';
import { answerByPath, type Protocol } from '../protocol';

/**
 * Ids have the quote coin first: base BTC and quote KRW give "KRW-BTC".
 */
const idOf = ({ base, quote }: MarketPair) => `${quote}-${base}`;

/**
 * Turns "KRW-BTC" into "BTCKRW" for the core's own lookup. The whole text counts as one id, so a
 * list of markets isn't split.
 */
const pairOf = (id: string | null, core: ExchangeCore) =>
  core.pairOf(String(id).split('-').reverse().join(''));

/** Simulates only the public market data of this exchange. */
export const upbit: Protocol = {
  answer: answerByPath({
    'GET /v1/market/all': (_request, core) => core.pairs.map((pair) => ({ market: idOf(pair) })),
    'GET /v1/ticker': ({ query }, core) => {
      const pair = pairOf(query.get('markets'), core);
      const { last, open, high, low } = core.ticker(pair);
      return [
        {
          timestamp: core.now(),
          opening_price: open,
          prev_closing_price: open,
          high_price: high,
          low_price: low,
          trade_price: last,
          trade_volume: core.tradesOf(pair).at(-1)?.amount ?? 0,
        },
      ];
    },
    'GET /v1/orderbook': ({ query }, core) => [
      { orderbook_units: bookUnits(core.book(pairOf(query.get('markets'), core))) },
    ],
    'GET /v1/trades/ticks': ({ query }, core) => {
      const trades = core.tradesOf(pairOf(query.get('markets'), core));
      // Takes trades from the end of the list: with five trades and a count of 2, the fourth and
      // fifth.
      return trades.slice(-Number(query.get('count'))).map(({ id, price, amount, side, time }) => ({
        sequential_id: id,
        timestamp: time,
        trade_price: price,
        trade_volume: amount,
        ask_bid: side === 'sell' ? 'ASK' : 'BID',
      }));
    },
  }),
  refuse: ({ reason }) => ({ status: 404, body: { error: { message: reason } } }),
};
