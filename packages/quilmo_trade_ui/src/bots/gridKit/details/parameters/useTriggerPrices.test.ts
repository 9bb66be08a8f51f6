/*
 * Follows two confirmed price changes through later renders with older and newer bot records, to
 * check which source wins for each price.
 */
import { createFakeAPI } from '@kestrelvane/trade_lib';
import { act, renderHook } from '@testing-library/react';
import { of } from 'rxjs';
import { expect, test } from 'vitest';
import { gridBot } from '../../__fixtures__/gridBot';
import { parseProOrder } from '../parseProOrder';
import { useTriggerPrices } from './useTriggerPrices';

test("shows each confirmed price until the bot's record has a newer one", () => {
  const tradeApi = createFakeAPI('quilmo.v2');
  // Echoes the requested price as a list with one change, the form that `readChangedPrice` reads.
  tradeApi.changeOrderTriggerPrices = ({ priceType: type, triggerPrices: price }) =>
    of([{ type, price }]);
  const { result, rerender } = renderHook(
    (prices: { loss_stop: string; profit_stop: string }) => {
      const bot = gridBot('grid_v3', prices);
      return useTriggerPrices(bot, parseProOrder(bot), tradeApi, (id) => id);
    },
    { initialProps: { loss_stop: '80', profit_stop: '120' } },
  );
  act(() => result.current.change('stop-loss', '90', 100));
  act(() => result.current.change('stop-profit', '130', 100));
  // The record still has the old values, 80 and 120, so the confirmed 90 and 130 stay.
  rerender({ loss_stop: '80', profit_stop: '120' });
  expect(result.current.prices).toMatchObject({ 'stop-loss': 90, 'stop-profit': 130 });
  // Only the stop-loss has caught up. The take-profit must stay at 130 although the record
  // changed.
  rerender({ loss_stop: '90', profit_stop: '120' });
  expect(result.current.prices).toMatchObject({ 'stop-loss': 90, 'stop-profit': 130 });
  // 95 was never confirmed here. It is new in the record and so replaces 90.
  rerender({ loss_stop: '95', profit_stop: '130' });
  expect(result.current.prices).toMatchObject({ 'stop-loss': 95, 'stop-profit': 130 });
});
