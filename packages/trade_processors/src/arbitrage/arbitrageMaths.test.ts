import { type ExchangeOrder, ExchangeOrderType, type OrderBook } from '@kestrelvane/trade_lib';
import { act, renderHook } from '@testing-library/react';
import { NEVER, of, Subject } from 'rxjs';
import { expect, test, vi } from 'vitest';
import { btcUsdt } from '../__fixtures__/forms';
import { queryMinAmount, queryMinInvest } from './investLimits';
import { type MarketPair, queryFSAPriceGap, useFSAPriceGap } from './priceGap';
import {
  calcLiquidatePriceAfterMargin,
  queryFSAMaxMarginWithDrawn,
  queryMaxProfitWithDrawn,
  useNextReducePositionPrice,
} from './swapMargin';

const spot = {
  ...btcUsdt,
  precision: 1,
  limit: { amount: { min: 0.001 }, dumping: { min: 0.001 }, cost: { min: 5 } },
};
const swap = { ...btcUsdt, amount: 3, limit: { dumping: { min: 0.001 } } };

test.each([
  ['100', '100', 2, 0, '9'],
  ['100', '100', 2, 50, '50'],
  // The smallest order on the swap market is worth 5 USDT: at a price of 99 this takes 0.051 coins.
  ['100', '99', 3, 0, '8.1'],
  // The smallest spot order is 0.001 coins. At 20,000 they cost 24 USDT with a reserve of 20 %, and
  // the margin of the swap takes half as much again.
  ['20000', '10000', 2, 0, '36'],
  ['', '100', 2, 50, ''],
  ['100', '0', 2, 50, '50'],
])(
  'spot at %s, swap at %s, leverage %d and a floor of %d need an investment of %s',
  (...figures) => {
    const [spotPrice, swapPrice, leverage, floor, minInvest] = figures;
    expect(queryMinInvest(spot, swap, spotPrice, swapPrice, leverage, floor)).toBe(minInvest);
  },
);

test('reduces a bot by at least twice the minimum amount of both markets', () => {
  // The smallest spot order is worth 5 USDT. At a price of 100 this takes 0.05 coins, and 0.06 with
  // the reserve of 20 %.
  expect(queryMinAmount(spot, swap, 100)).toBe('0.12');
  expect(queryMinAmount(spot, swap, 101)).toBe('0.119');
  expect(queryMinAmount(spot, swap, 0)).toBe('0.002');
});

/** A short position of 2 coins, opened at 100 with a margin of 120 and leverage 2. */
const bot = {
  swapBase: 'BTC.SWAP',
  swapQuote: 'USDT',
  swapPosition: -2,
  swapOpenPrice: 100,
  swapInitMargin: 120,
  leverage: 2,
  totalFundingFee: 9.5,
  profitWithdrawn: 2,
  liquidatedPrice: 155.5,
};
const order = {
  orderType: ExchangeOrderType.fsa,
  exchangeFSAOrder: bot,
} as unknown as ExchangeOrder;

test.each([
  // The margin that the position doesn't need is 120 + 2 × (100 - price) - price.
  [100, '20', '7'],
  [105, '5', '5'],
  [110, '0', '0'],
  [0, '0', '0'],
])(
  'at a price of %d, up to %s of the margin and %s of the fees can be withdrawn',
  (price, margin, profit) => {
    expect(queryFSAMaxMarginWithDrawn(order, price)).toBe(margin);
    expect(queryMaxProfitWithDrawn(order, price)).toBe(profit);
  },
);

test('more margin moves the liquidation price further away', () => {
  const configure = {
    symbols: ['BTC.SWAP_USDT'],
    max_leverage: 10,
    max_position_levels: [],
    maintenance_margin_levels: [
      { value: 0, ratio: 0.25 },
      { value: 1000, ratio: 0.5 },
    ],
  };
  // The liquidation price is (margin + 2 × 100) ÷ (2 × 0.25 + 2).
  expect(calcLiquidatePriceAfterMargin(order, 120, [configure], 100)).toBe('128');
  expect(calcLiquidatePriceAfterMargin(order, 170, [configure], 100)).toBe('148');
  expect(calcLiquidatePriceAfterMargin(order, 120, [], 100)).toBe('155.5');
  // From a position of 1000 USDT on, the ratio is 0.5 instead of 0.25.
  expect(calcLiquidatePriceAfterMargin(order, 130, [configure], 600)).toBe('110');
});

test('finds the price at which the bot reduces its position next', () => {
  // The bot reduces its position at a price of (120 ÷ 2 + 100) × 4 ÷ 5.
  expect(useNextReducePositionPrice(order)).toBe('128');
  expect(useNextReducePositionPrice(undefined)).toBe('0');
});

const book = (base: string, bid: number, ask: number): OrderBook => ({
  base,
  quote: 'USDT',
  bids: [{ price: bid, quantity: 1 }],
  asks: [{ price: ask, quantity: 1 }],
});

test('updates the price gap from each order book, at most once a second', () => {
  vi.useFakeTimers();
  const books = new Subject<OrderBook>();
  const gaps: string[] = [];
  queryFSAPriceGap('a', 'BTC', 'USDT', 'b', 'BTC.SWAP', 'USDT', () => books).subscribe((gap) =>
    gaps.push(gap),
  );

  books.next(book('BTC', 99, 100));
  books.next(book('BTC.SWAP', 101, 102));
  books.next(book('BTC', 99, 101.5));
  expect(gaps).toEqual(['--%']);
  vi.advanceTimersByTime(1000);
  // The price gap is (101 - 101.5) ÷ 101.5.
  expect(gaps).toEqual(['--%', '-0.492%']);
});

test('never shows the price gap of the last coin', () => {
  vi.useFakeTimers();
  const fetchOrderBooks = ([spotPair, swapPair]: MarketPair[]) =>
    spotPair?.base === 'BTC' && swapPair
      ? of(book('BTC', 99, 100), book('BTC.SWAP', 101, 102))
      : NEVER;
  const gaps: [coin: string, gap: string][] = [];
  const { rerender } = renderHook(
    (coin) => {
      const gap = useFSAPriceGap('a', coin, 'USDT', 'b', `${coin}.SWAP`, 'USDT', fetchOrderBooks);
      gaps.push([coin, gap]);
    },
    { initialProps: 'BTC' },
  );
  act(() => vi.advanceTimersByTime(1000));
  expect(gaps.at(-1)).toEqual(['BTC', '1.000%']);
  rerender('ETH');
  expect(new Set(gaps.filter(([coin]) => coin === 'ETH').map(([, gap]) => gap))).toEqual(
    new Set(['--%']),
  );
});
