/*
 * Renders the whole depth tab with a faked order book of one bid and one ask, and checks its
 * prices and titles.
 */
import { render, screen } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { GlobalTickerCache } from '../../device/GlobalTickerCache';
import { InApp } from '../../start/__fixtures__/InApp';
import { startApp } from '../../start/__fixtures__/phone';
import { MarketPage } from './MarketPage';

const shiba = { exchange: 'bitget', base: 'SHIB', quote: 'USDT' };

vi.mock('../../navigation/usePageActive', () => ({ usePageActive: () => false }));
vi.mock('../../markets/live/useExchangeDepthData', () => ({
  useExchangeDepthData: () => ({
    bids: [{ price: 0.00000835, quantity: 1 }],
    asks: [{ price: 0.00000836, quantity: 1 }],
  }),
}));

beforeEach(() => void startApp());

it('shows the order book of a cheap coin whose decimals are unknown', () => {
  // No `pricePrecision` is passed below, so the page must derive the decimals from this cached
  // price.
  GlobalTickerCache.shared.updateTicker({ ...shiba, latest: 0.00000835 } as never);
  render(<MarketPage {...shiba} />, { wrapper: InApp });
  // The order book fills up its prices with zeros, the depth chart doesn't.
  expect(screen.getByText('0.0000083500')).toBeTruthy();
  // `getByText` compares whole texts, so this doesn't match the padded price above; it finds the
  // best bid over the depth chart.
  expect(screen.getByText('0.00000835')).toBeTruthy();
});

it('names the coin of a perpetual contract above its amounts', () => {
  // The suffix `.SWAP` belongs to the symbol and must not reach the title.
  render(<MarketPage exchange="binance" base="BTC.SWAP" quote="USDT" />, { wrapper: InApp });
  expect(screen.getByText('order_book_bids(BTC)')).toBeTruthy();
});
