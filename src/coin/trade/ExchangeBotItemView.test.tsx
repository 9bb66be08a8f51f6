/*
 * Checks that a bot's row uses a price received in this run and ignores one restored from storage.
 * It renders the row without a price, with a restored one and with a fresh one, and compares the
 * texts.
 */
import { botOf } from '@kestrelvane/quilmo_trade_ui/src/bots/__fixtures__/bots';
import type { Ticker } from '@kestrelvane/trade_lib';
import { act, render } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { GlobalTickerCache } from '../../device/GlobalTickerCache';
import { LocalStorage } from '../../device/LocalStorage';
import { InApp } from '../../start/__fixtures__/InApp';
import { startApp } from '../../start/__fixtures__/phone';
import { ExchangeBotItemView } from './ExchangeBotItemView';

vi.mock('../../navigation/usePageActive', () => ({ usePageActive: () => false }));
// The row calls `navigate` only on a tap, which this test never makes, so an empty object is
// enough.
vi.mock('@react-navigation/native', async (original) => ({
  ...(await original<object>()),
  useNavigation: () => ({}),
}));

const pair = { exchange: 'quilmo.v2', base: 'BTC', quote: 'USDT' };

it("computes a bot's profit from a live price, but not from one of an earlier run", async () => {
  startApp();
  // Unmounts the row after reading it, so that each call mounts a new one that reads the cache
  // afresh.
  const showBot = () => {
    const bot = botOf('grid_v3');
    const row = render(<ExchangeBotItemView {...pair} exchangeOrder={bot} />, { wrapper: InApp });
    const text = row.container.textContent;
    row.unmount();
    return text;
  };
  const withoutPrice = showBot();
  const ticker = { ...pair, latest: 7, receivedAt: Date.now() - 60_000 } as Ticker;
  LocalStorage.setObject('global_ticker_cache', { data: [ticker] });
  await act(async () => GlobalTickerCache.shared.init());
  // Without this wait, the next check could pass merely because the stored ticker had not reached
  // the cache yet.
  await vi.waitFor(() =>
    expect(GlobalTickerCache.shared.getTicker('quilmo.v2', 'BTC', 'USDT')).toBeDefined(),
  );
  expect(showBot()).toBe(withoutPrice);
  // The price is still 7 and only the time of receipt differs, so a changed text must come from
  // the ticker's freshness.
  GlobalTickerCache.shared.updateTicker({ ...ticker, receivedAt: Date.now() });
  expect(showBot()).not.toBe(withoutPrice);
});
