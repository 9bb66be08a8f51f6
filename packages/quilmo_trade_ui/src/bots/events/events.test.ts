import { expect, test, vi } from 'vitest';
import { OrderPairType, regPos } from '../types/tradeEnums';
import { BotFilterProvider, defaultBotFilterInfo } from './BotFilterProvider';
import { DocumentaryEvent } from './DocumentaryEvent';

test.each([
  ['', true],
  ['-', true],
  ['+5.', true],
  ['.5', true],
  ['-12.5', true],
  ['1.2.3', false],
  ['1e5', false],
  ['--1', false],
  ['5\n', false],
])('%j is a signed decimal or the beginning of one: %s', (text, isOne) => {
  expect(regPos.test(text)).toBe(isOne);
});

test('a late follower of the bot filter hears the newest record alone, at once', () => {
  const filter = new BotFilterProvider();
  const current = { ...defaultBotFilterInfo, orderPairType: OrderPairType.current };
  filter.setBotFilterInfo({ ...defaultBotFilterInfo, orderPairType: OrderPairType.other });
  filter.setBotFilterInfo(current);
  const heard = vi.fn();
  filter.getBotFilterInfo().subscribe(heard);
  expect(heard.mock.calls).toEqual([[current]]);
});

test('copy commands reach those who listen at that moment', () => {
  const bus = new DocumentaryEvent();
  const [first, second] = [vi.fn(), vi.fn()];
  bus.sendCommand({ type: 'createOrder', value: 0 });
  const listening = [first, second].map((listener) => bus.listenEvent().subscribe(listener));
  bus.sendCommand({ type: 'createOrder', value: 1 });
  for (const subscription of listening) subscription.unsubscribe();
  bus.sendCommand({ type: 'closeOrder', value: 2 });
  bus.listenEvent().subscribe(first);
  bus.sendCommand({ type: 'closeOrder', value: 3 });
  expect(first.mock.calls.map(([{ value }]) => value)).toEqual([1, 3]);
  expect(second.mock.calls.map(([{ value }]) => value)).toEqual([1]);
});
