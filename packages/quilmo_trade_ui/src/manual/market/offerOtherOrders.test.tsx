/*
 * Runs the depth check against a fixed book and plays the user's taps on the real sheet. One spy
 * stands behind both ways out, the limit callback and the navigator, so its calls show which one
 * was taken.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import { of } from 'rxjs';
import { expect, test, vi } from 'vitest';
import { $st } from '../../__fixtures__/formHands';
import { renderInTheme, lightTheme as theme } from '../../__fixtures__/renderInTheme';
import type { AppSheetHandle } from '../../kit/sheets/StackBottomSheetContext';
import { CheckMarketTradingCostOpenBigAmountBottomSheet } from './offerOtherOrders';

const symbol = { base: 'BTC', quote: 'USDT' };
/**
 * A purchase of 3 coins just fits this single level; 4 coins exceed it.
 */
const asks = [{ price: 100, quantity: 3 }];
const tradeAPI = {
  checkMarketSupportOrderType: () => true,
  getDepthDataObservable: () => of({ ...symbol, asks, bids: [] }),
};

test.each([
  ['3', '', []],
  ['4', 'manual_trade_market_big_amount_limit_order', ['limit']],
  ['4', 'manual_trade_market_big_amount_twap_bot', ['TRADE']],
  ['4', 'trade_cancel', []],
])('a purchase of %s coins and a tap on "%s" open %j', (quantity, choice, opened) => {
  const results: boolean[] = [];
  const open = vi.fn();
  const appSheet = {
    // Renders the sheet's content directly, so that its texts can be tapped.
    present: (_type, element) => void renderInTheme(element, {}),
    dismissAll: () => {},
  } as AppSheetHandle;
  act(() => {
    CheckMarketTradingCostOpenBigAmountBottomSheet(
      symbol,
      100,
      'buy',
      tradeAPI,
      quantity,
      'buy',
      theme,
      $st,
      appSheet,
      () => open('limit'),
      { navigate: open },
    ).subscribe((mayTrade) => results.push(mayTrade));
  });
  // The book arrives synchronously, so the verdict is already there before any tap.
  expect(results).toEqual([quantity === '3']);
  if (quantity === '3') return;

  // An order that is too big for the order book is never sent, whatever the user selects.
  fireEvent.click(screen.getByText(choice));
  // Tapping an option only selects it; the enter button confirms it.
  if (choice !== 'trade_cancel') fireEvent.click(screen.getByText('trade_enter'));
  expect(open.mock.calls.map(([name]) => name)).toEqual(opened);
  if (opened[0] !== 'TRADE') return;
  expect(open.mock.calls[0]?.[1]).toMatchObject({
    screen: 'bot',
    params: {
      value: { exchangeTWAPOrder: { side: 'buy', totalTimes: 20, interval: 10, totalVolume: 4 } },
    },
  });
});
