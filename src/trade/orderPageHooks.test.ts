/*
 * Tests sharing a bot and restoring the card mode. Navigation is replaced by a mock, so the tests
 * can see whether the share page would open and with which data.
 */
import { BotFilterProvider } from '@kestrelvane/quilmo_trade_ui';
import type { ExchangeOrder, ExchangeOrderType } from '@kestrelvane/trade_lib';
import { renderHook, waitFor } from '@testing-library/react';
import { firstValueFrom } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { Config } from '../device/Config';
import { getQuotationWebSocket } from '../markets/quotationSocket';
import { InApp } from '../start/__fixtures__/InApp';
import { startApp } from '../start/__fixtures__/phone';
import { gotoOrderShareProImp, useGotoOrderShare, useInitBotCardMode } from './orderPageHooks';

/**
 * `vi.mock` is moved above the imports, so the function that it uses must be created with
 * `vi.hoisted`.
 */
const navigate = vi.hoisted(() => vi.fn());
vi.mock('@react-navigation/native', async (original) => ({
  ...(await original<object>()),
  useNavigation: () => ({ navigate }),
}));

// The types without a second value, `twap` and `limit`, can't be shared: no navigation is
// expected.
it.each<[ExchangeOrderType, string?]>([
  ['aip', 'dca'],
  ['smart_rebalance', 'sr'],
  ['grid_v3', 'gridV3'],
  ['twap'],
  ['limit'],
])('shares a bot of type %s with share type %s', (orderType, type) => {
  // The mock is shared by all tests, so calls from earlier cases have to be removed.
  navigate.mockClear();
  const order = { orderType } as ExchangeOrder;
  gotoOrderShareProImp(order, { navigate });
  expect(navigate.mock.calls).toEqual(type ? [['Share', { type, data: order }]] : []);
});

// Only the combination of a running bot and an old price is refused. The result of a stopped bot
// can be shared whatever the age of the price.
it.each([
  { isRunning: true, isOld: true, pictures: 0 },
  { isRunning: true, isOld: false, pictures: 1 },
  { isRunning: false, isOld: true, pictures: 1 },
])('opens $pictures pictures of a bot (running: $isRunning, prices are old: $isOld)', (bot) => {
  navigate.mockClear();
  startApp();
  const price = { e: 'okex', n: 'BTC', b: 'BTC', q: 'USDT', p: 7, u: 7 };
  const ticker = { ...price, c: 0, h: 7, l: 7, v: 1, w: 1 };
  getQuotationWebSocket().getTickerWebSocket().handleTickerData([ticker]);
  // Moves the clock one minute past the ticker's arrival, which makes the price old without
  // changing it.
  if (bot.isOld) vi.setSystemTime(Date.now() + 60_000);
  const { result } = renderHook(useGotoOrderShare, { wrapper: InApp });
  const pair = { exchange: 'okex', base: 'BTC', quote: 'USDT' };
  result.current({ ...pair, orderType: 'grid_v3', isRunning: bot.isRunning } as ExchangeOrder);
  expect(navigate).toHaveBeenCalledTimes(bot.pictures);
});

it('restores the stored card mode, and keeps the rest of the filter', async () => {
  const filter = BotFilterProvider.shared;
  // Starts with another mode than the stored one, so `nanoMode` can only come from the storage.
  filter.setBotFilterInfo({ cardMode: 'fullMode', orderPairType: 1, orderType: 'all' });
  await Config.setString('order_card_mode', 'nanoMode');
  renderHook(useInitBotCardMode);
  // The stored mode is read asynchronously, so the filter changes some time after the hook has
  // rendered.
  await waitFor(async () =>
    expect(await firstValueFrom(filter.getBotFilterInfo())).toEqual({
      cardMode: 'nanoMode',
      orderPairType: 1,
      orderType: 'all',
    }),
  );
});
