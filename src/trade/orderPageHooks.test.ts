import { BotFilterProvider } from '@kestrelvane/quilmo_trade_ui';
import type { ExchangeOrder, ExchangeOrderType } from '@kestrelvane/trade_lib';
import { renderHook, waitFor } from '@testing-library/react';
import { firstValueFrom } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { Config } from '../device/Config';
import { gotoOrderShareProImp, useInitBotCardMode } from './orderPageHooks';

it.each<[ExchangeOrderType, string?]>([
  ['aip', 'dca'],
  ['smart_rebalance', 'sr'],
  ['grid_v3', 'gridV3'],
  ['twap'],
  ['limit'],
])('shares a bot of type %s with share type %s', (orderType, type) => {
  const navigate = vi.fn();
  const order = { orderType } as ExchangeOrder;
  gotoOrderShareProImp(order, { navigate });
  expect(navigate.mock.calls).toEqual(type ? [['Share', { type, data: order }]] : []);
});

it('restores the stored card mode, and keeps the rest of the filter', async () => {
  const filter = BotFilterProvider.shared;
  filter.setBotFilterInfo({ cardMode: 'fullMode', orderPairType: 1, orderType: 'all' });
  await Config.setString('order_card_mode', 'nanoMode');
  renderHook(useInitBotCardMode);
  await waitFor(async () =>
    expect(await firstValueFrom(filter.getBotFilterInfo())).toEqual({
      cardMode: 'nanoMode',
      orderPairType: 1,
      orderType: 'all',
    }),
  );
});
