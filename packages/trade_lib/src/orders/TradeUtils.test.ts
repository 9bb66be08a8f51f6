/*
 * Tests the shared object the way a screen uses it: bot records are converted and then read by
 * property name, exchanges are looked up, and keys are checked.
 */
import { expect, it } from 'vitest';
import { botRecordFixture } from './__fixtures__/botRecords';
import TradeUtils from './TradeUtils';

/**
 * Returns a thrown value as `{ reason }`, so that one table can hold results and failures. The
 * expected reasons are plain strings, which an `Error` object wouldn't equal.
 */
function resultOf(action: () => unknown): unknown {
  try {
    return action();
  } catch (reason) {
    return { reason };
  }
}

// The sample grid has no `loss_stop`, and its `stop` reads as 0.
it.each([
  ['grid_pro', 'id', 'bot'],
  ['grid_pro', 'number', 21],
  ['grid', 'stop', 0],
  ['grid', 'twist', { reason: 'grid order has no twist property' }],
  ['stop-limit', 'twist', { reason: 'stop-limit order has no twist property' }],
  ['aip', 'interval', undefined],
] as const)('reads from a %s order its %s', (type, name, expected) => {
  const order = TradeUtils.convertToExchangeOrder(botRecordFixture(type));
  expect(resultOf(() => order && TradeUtils.achievePropertyExchangeOrder(order, name))).toEqual(
    expected,
  );
});

it('finds the operator’s exchange by its older name, in upper case and with spaces', () => {
  const { loadTradeExchangeInfo } = TradeUtils;
  expect(loadTradeExchangeInfo(' QUILMO ')).toBe(loadTradeExchangeInfo('quilmo.v2'));
  expect(resultOf(() => loadTradeExchangeInfo('Nowhere'))).toEqual({
    reason: 'not support Nowhere yet',
  });
});

it.each([
  ['a key that only the vault holds', { source: 'web' as const, cloudKeyId: '' }, undefined, true],
  ['a key in the vault', { cloudKeyId: 'id' }, undefined, true],
  ['a key outside the vault', { cloudKeyId: '' }, undefined, false],
  ['a key outside the vault, if that is allowed', { cloudKeyId: '' }, false, true],
  ['a key of an unknown exchange', { market: 'nowhere', cloudKeyId: 'id' }, false, false],
])('checks whether the operator can use %s', (_, key, needsCloudKey, expected) => {
  // `key` is spread last so that a row can replace the market. An undefined `needsCloudKey` acts
  // like true: the same key outside the vault fails without it and passes with false.
  expect(TradeUtils.checkApiAccessWithKV({ market: 'binance', ...key }, needsCloudKey)).toBe(
    expected,
  );
});
