/*
 * Checks that a margin transfer ends with the record that carries its own transfer_id. Rerendering
 * the hook with another bot plays the pushed update, and polling never answers, so the result can
 * only come from the bot's record.
 */
import { botOf } from '@kestrelvane/quilmo_trade_ui/src/bots/__fixtures__/bots';
import { createFakeAPI } from '@kestrelvane/trade_lib';
import { renderHook } from '@testing-library/react';
import { NEVER, of } from 'rxjs';
import { expect, test, vi } from 'vitest';
import { useMarginTransfer } from './useMarginTransfer';

test('waits for the pushed record of this transfer, not for that of an earlier one', () => {
  const record = (transfer_id: string) => ({ transfer_id, status: 'success' });
  const botWith = (...ids: string[]) => ({
    ...botOf('future_grid'),
    transferRecord: ids.map(record),
  });
  const tradeApi = createFakeAPI('binance');
  tradeApi.transferProfit = () => of({ transfer_id: 'new' });
  tradeApi.queryTransferRecord = () => NEVER;
  const { result, rerender } = renderHook((bot) => useMarginTransfer(bot, tradeApi), {
    initialProps: botWith('earlier'),
  });
  const onEnd = vi.fn();
  const request = { type: 'margin', direction: 'in', amount: '5', coin: 'USDT' } as const;
  result.current('future_grid', 'bot', request).subscribe(onEnd);
  // The earlier record is already final and is replayed on subscribing, but its id differs from
  // "new", so nothing may be emitted yet.
  expect(onEnd).not.toHaveBeenCalled();
  rerender(botWith('earlier', 'new'));
  expect(onEnd.mock.calls).toEqual([[record('new')]]);
});
