import { createFakeAPI } from '@kestrelvane/trade_lib';
import { act, renderHook } from '@testing-library/react';
import { of } from 'rxjs';
import { expect, test } from 'vitest';
import { gridBot } from '../../__fixtures__/gridBot';
import { parseProOrder } from '../parseProOrder';
import { useTriggerPrices } from './useTriggerPrices';

test("shows a confirmed price until the bot's record has a newer one", () => {
  const tradeApi = createFakeAPI('quilmo.v2');
  tradeApi.changeOrderTriggerPrices = () => of([{ type: 'stop-loss', price: '90' }]);
  const { result, rerender } = renderHook(
    (loss_stop: string) => {
      const bot = gridBot('grid_v3', { loss_stop });
      return useTriggerPrices(bot, parseProOrder(bot), tradeApi, (id) => id);
    },
    { initialProps: '80' },
  );
  act(() => result.current.change('stop-loss', '90', 100));
  rerender('80');
  expect(result.current.prices['stop-loss']).toBe(90);
  rerender('90');
  rerender('95');
  expect(result.current.prices['stop-loss']).toBe(95);
});
