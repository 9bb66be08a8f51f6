/*
 * Checks the pattern for signed decimals and the different memories of the two event holders: the
 * bot filter repeats its latest value to a new subscriber, while copy commands are gone once sent.
 */
import { expect, test, vi } from 'vitest';
import { OrderPairType, regPos } from '../types/tradeEnums';
import { BotFilterProvider, defaultBotFilterInfo } from './BotFilterProvider';
import { DocumentaryEvent } from './DocumentaryEvent';

// Unfinished texts such as "-" and "+5." must pass, because they occur while a number is being
// typed. The last row shows that even a line break at the end is refused.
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
])('%j is a signed decimal or the beginning of one: %s', (text, isValid) => {
  expect(regPos.test(text)).toBe(isValid);
});

test('a new subscriber of the bot filter receives only the latest filter, at once', () => {
  // An own instance keeps the shared filter unchanged for other tests.
  const filter = new BotFilterProvider();
  const current = { ...defaultBotFilterInfo, orderPairType: OrderPairType.current };
  filter.setBotFilterInfo({ ...defaultBotFilterInfo, orderPairType: OrderPairType.other });
  filter.setBotFilterInfo(current);
  const received = vi.fn();
  filter.getBotFilterInfo().subscribe(received);
  expect(received.mock.calls).toEqual([[current]]);
});

test('copy commands reach only the current listeners', () => {
  const bus = new DocumentaryEvent();
  const [first, second] = [vi.fn(), vi.fn()];
  bus.sendCommand({ type: 'createOrder', value: 0 });
  const subscriptions = [first, second].map((listener) => bus.listenEvent().subscribe(listener));
  bus.sendCommand({ type: 'createOrder', value: 1 });
  for (const subscription of subscriptions) subscription.unsubscribe();
  bus.sendCommand({ type: 'closeOrder', value: 2 });
  // Command 0 came before any listener and command 2 after both had left, so neither is delivered
  // later.
  bus.listenEvent().subscribe(first);
  bus.sendCommand({ type: 'closeOrder', value: 3 });
  expect(first.mock.calls.map(([{ value }]) => value)).toEqual([1, 3]);
  expect(second.mock.calls.map(([{ value }]) => value)).toEqual([1]);
});
