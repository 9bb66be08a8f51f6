import type { MarketPair } from '../core';
import { answerByPath, type Protocol } from '../protocol';

const idOf = ({ base, quote }: MarketPair) => `${quote}-${base}`;

const pairNamed = (text: string | null) => String(text).split('-').reverse().join('');

/** Simulates only the public market data of this exchange. */
export const upbit: Protocol = {
  answer: answerByPath({
    'GET /v1/market/all': (_request, core) => core.pairs.map((pair) => ({ market: idOf(pair) })),
    'GET /v1/ticker': ({ query }, core) => {
      const { last, open, high, low } = core.ticker(core.pairOf(pairNamed(query.get('markets'))));
      return [
        {
          timestamp: core.now(),
          opening_price: open,
          prev_closing_price: open,
          high_price: high,
          low_price: low,
          trade_price: last,
          trade_volume: 2,
        },
      ];
    },
    'GET /v1/orderbook': ({ query }, core) => {
      const { bids, asks } = core.book(core.pairOf(pairNamed(query.get('markets'))));
      const units = asks.map(([ask_price, ask_size], index) => {
        const [bid_price, bid_size] = bids[index] ?? [0, 0];
        return { ask_price, ask_size, bid_price, bid_size };
      });
      return [{ orderbook_units: units }];
    },
    'GET /v1/trades/ticks': ({ query }, core) => {
      const pair = core.pairOf(pairNamed(query.get('markets')));
      const trades = core.tradesOf(pair);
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
