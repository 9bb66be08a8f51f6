/*
 * Renders the hook with a grid bot whose request never answers, so after the initial record only
 * the pushes sent through a Subject can change the result.
 */
import { botOf } from '@kestrelvane/quilmo_trade_ui/src/bots/__fixtures__/bots';
import { createFakeAPI, type ExchangeOrder } from '@kestrelvane/trade_lib';
import { act, renderHook } from '@testing-library/react';
import { NEVER, Subject } from 'rxjs';
import { expect, test, vi } from 'vitest';
import { WebsocketProvider } from '../account/WebsocketProvider';
import { useBotRecord } from './useBotRecord';

// The hook subscribes to nothing while its page is inactive.
vi.mock('../navigation/usePageActive', () => ({ usePageActive: () => true }));

test("shows only the bot's own pushes, and keeps the number of today's trades, which they lack", () => {
  const pushes = new Subject<ExchangeOrder>();
  vi.spyOn(WebsocketProvider.accountWebSocket, 'getBotOrderObservable').mockReturnValue(pushes);
  const api = createFakeAPI('quilmo.v2');
  api.getQueryGridBasicInfoObservable = () => NEVER;
  const bot = botOf('grid_v3', { trx_24h: 3, exchange_order_paired_count: 57 });
  const { result } = renderHook(() => useBotRecord(bot, bot.id, bot.orderType, api));

  // This push lacks `trx_24h`, so the 3 of the initial record must survive, while the paired count
  // goes from 57 to 58.
  const push = { trx_24h: undefined, exchange_order_paired_count: 58 };
  act(() => pushes.next(botOf('grid_v3', push)));
  // Carries another id, so the filter must drop it.
  act(() => pushes.next(botOf('grid_v3', {}, { kv_order_id: 'other' })));
  expect(result.current?.id).toBe(bot.id);
  expect(result.current?.exchangeGridV3Order).toMatchObject({ trx_24h: 3, trx_history: 58 });
});
