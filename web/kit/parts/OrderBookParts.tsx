/*
 * Shows the order book views and the ticker title bar with made-up market data. `makeLevels`
 * builds one side, `makeBook` joins two sides, and `useBook` renews the book on a timer. Some
 * views take the hook itself as a prop and others the book it returns. The last two specimens get
 * no book, to show the waiting and the empty state.
 */
import {
  OrderBookPrecision,
  SymbolOrderBookView,
  TradeAssistView,
  TradeOrderBook,
  TradeTickerTitleBar,
  type TrendViewType,
  toast,
  useInterval,
} from '@kestrelvane/quilmo_trade_ui';
import type { Ticker } from '@kestrelvane/trade_lib';
import type { DepthData } from '@kestrelvane/trade_processors';
import { useColours, useTheme } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { Specimen, Specimens } from '../Specimens';

/**
 * `precision` is also the number of decimals that `BookWithDecimals` starts with, and it fits the
 * two decimals of the prices from `makeLevels`.
 */
const symbol = {
  symbol: 'BTC_USDT',
  base: 'BTC',
  quote: 'USDT',
  baseDisplay: 'BTC',
  precision: 2,
  amount: 4,
  isLeverage: false,
  isSpot: true,
  marketOrderEnable: true,
};
/**
 * The cast is needed because just these three fields are given, not a full `Ticker`.
 */
const ticker = { latest: 27_000.5, fiat: 27_000.5, changePercent: -0.01234 } as Ticker;
const choosePair = () => toast('Another pair');
const openChart = () => toast('The chart');

/**
 * Prices are worked out in whole hundredths and divided once, which keeps them at two decimals.
 * Asks (1) start at 27,000.05 and 27,000.42, bids (-1) at 26,999.95 and 26,999.58, so both sides
 * begin with the best price and never cross. Quantities are random, from 0 to 8 with at most four
 * decimals.
 */
const makeLevels = (direction: 1 | -1) =>
  Array.from({ length: 100 }, (_, i) => ({
    price: (2_700_000 + direction * (i * 37 + 5)) / 100,
    quantity: Math.round(Math.random() * 80_000) / 10_000,
  }));

const makeBook = (): DepthData => ({
  market: 'binance',
  base: 'BTC',
  quote: 'USDT',
  bids: makeLevels(-1),
  asks: makeLevels(1),
});

/** Returns a random order book, and a new one every second. */
const useBook = () => {
  // `makeBook` is passed, not called, so React runs it just for the first render. Each component
  // that uses this hook has its own book and its own timer, so two views do not show the same
  // quantities.
  const [book, setBook] = useState(makeBook);
  useInterval(() => setBook(makeBook()), 1000);
  return book;
};

/**
 * Takes the place of `useBook` where a view expects a hook, and never delivers a book.
 */
const useNothing = () => undefined;

const TitleBars = () => {
  const themeData = useTheme();
  // Both bars share this state, so switching the view type in one switches it in the other.
  const [trendViewType, setType] = useState<TrendViewType>('order_book');
  const bar = {
    themeData,
    trendViewType,
    price: 27_000.5,
    onChangeSymbol: choosePair,
    onDetailPress: openChart,
    onTrendViewTypeChanged: setType,
  };
  return (
    <>
      <TradeTickerTitleBar
        {...bar}
        symbol={symbol}
        changePercent={-0.01234}
        fiatPriceDesc="= 27,000.50 USD"
      />
      <TradeTickerTitleBar
        {...bar}
        symbol={{ ...symbol, isSpot: false }}
        changePercent={0.019999}
        markPrice={27_001.239}
        fundingRate={{ rate: '0.0100%', time: 0 }}
      />
    </>
  );
};

const BookWithDecimals = () => {
  const { surface, textSoft } = useColours();
  // `OrderBookPrecision` writes this number and `SymbolOrderBookView` reads it; the two meet only
  // here.
  const [decimals, setDecimals] = useState(symbol.precision);
  return (
    <>
      <OrderBookPrecision
        bgColor={surface}
        textColor={textSoft}
        symbol={symbol}
        onPrecisionChanged={setDecimals}
      />
      <SymbolOrderBookView symbol={symbol} orderBook={useBook()} precision={decimals} />
    </>
  );
};

export const OrderBookParts = () => (
  <Specimens>
    <Specimen name="TradeTickerTitleBar">
      <TitleBars />
    </Specimen>
    <Specimen name="TradeAssistView">
      <TradeAssistView
        symbol={symbol}
        ticker={ticker}
        useOrderBookData={useBook}
        onChangeSymbol={choosePair}
        onKlineClick={openChart}
      />
    </Specimen>
    <Specimen name="TradeOrderBook">
      <TradeOrderBook symbol={symbol} useOrderBookData={useBook} />
    </Specimen>
    <Specimen name="OrderBookPrecision and SymbolOrderBookView">
      <BookWithDecimals />
    </Specimen>
    <Specimen name="TradeOrderBook that waits">
      <TradeOrderBook symbol={symbol} useOrderBookData={useNothing} />
    </Specimen>
    <Specimen name="SymbolOrderBookView without a book">
      <SymbolOrderBookView symbol={symbol} orderBook={undefined} />
    </Specimen>
  </Specimens>
);
