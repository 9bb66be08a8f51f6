import { act } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { fieldValues, press, type } from '../../__fixtures__/formHands';
import { openForm } from '../../bots/__fixtures__/openForm';
import { priceTapped } from '../../bots/events/botEvents';
import { StopLimitTrading } from './StopLimitTrading';

vi.mock('../../kit/sheets/BottomSheet', () => import('../../kit/sheets/__fixtures__/BottomSheet'));

test('asks for confirmation when the limit price is far from the trigger price', async () => {
  const { sent } = await openForm(StopLimitTrading, {});
  await type('trade_sell: grid_param_trigger_price', '90');
  await type('trade_sell: trade_price', '8.95');
  await type('trade_sell: trade_quantity', '1');
  await press('trade_sell');
  await press('trade_cancel');
  expect(sent).toEqual([]);

  await press('trade_sell');
  await press('trade_enter');
  expect(sent).toMatchObject([{ stopLimitParam: { stop: '90', limit: '8.95' } }]);
});

test('fills a tapped price into both panels, and empties both after an order', async () => {
  const { sent } = await openForm(StopLimitTrading, {});
  act(() => priceTapped.emit('89'));
  expect(fieldValues()).toEqual(['', '89', '', '', '89', '']);

  await type('trade_buy: grid_param_trigger_price', '90');
  await type('trade_buy: trade_quantity', '0.5');
  await press('trade_buy');
  expect(sent).toMatchObject([{ stopLimitParam: { limit: '89', customParam: { side: 'buy' } } }]);
  expect(fieldValues()).toEqual(['', '', '', '', '', '']);
});
