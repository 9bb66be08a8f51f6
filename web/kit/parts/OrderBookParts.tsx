import { SymbolOrderBookView, TradeOrderBook } from '@kestrelvane/quilmo_trade_ui';
import type { DepthData } from '@kestrelvane/trade_processors';
import { useEffect, useState } from 'react';
import { Specimen, Specimens } from '../Specimens';

const symbol = { base: 'BTC', quote: 'USDT', baseDisplay: 'BTC', precision: 2, amount: 4 };

const side = (direction: 1 | -1) =>
  Array.from({ length: 100 }, (_, i) => ({
    price: (2_700_000 + direction * (i * 37 + 5)) / 100,
    quantity: Math.round(Math.random() * 80_000) / 10_000,
  }));

const makeBook = (): DepthData => ({
  market: 'binance',
  base: 'BTC',
  quote: 'USDT',
  bids: side(-1),
  asks: side(1),
});

/** A market that moves every second. */
const useBook = () => {
  const [book, setBook] = useState(makeBook);
  useEffect(() => {
    const timer = setInterval(() => setBook(makeBook()), 1000);
    return () => clearInterval(timer);
  }, []);
  return book;
};

const useNothing = () => undefined;

export const OrderBookParts = () => (
  <Specimens>
    <Specimen name="TradeOrderBook">
      <TradeOrderBook symbol={symbol} useOrderBookData={useBook} />
    </Specimen>
    <Specimen name="SymbolOrderBookView">
      <SymbolOrderBookView symbol={symbol} orderBook={useBook()} />
    </Specimen>
    <Specimen name="TradeOrderBook that waits">
      <TradeOrderBook symbol={symbol} useOrderBookData={useNothing} />
    </Specimen>
    <Specimen name="SymbolOrderBookView without a book">
      <SymbolOrderBookView symbol={symbol} orderBook={undefined} />
    </Specimen>
  </Specimens>
);
