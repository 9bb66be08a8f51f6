/*
 * Runs bot records through `convertToExchangeOrder` and checks the orders that come out: the inner
 * record, the message, the state and the closing time. `botRecordFixture` makes the records; its
 * second argument changes the bot's own data, its third the record around them. A single
 * conversion may give an order, give `undefined` or throw, and the tests keep these three results
 * apart. The last suite sends a mixed list through `convertOrderList`, where one bad record must
 * not cost the others.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import type { BotType } from '../../enums/tradeEnums';
import { getTradeDependencyInstance } from '../../registry/DataRetriver';
import { botRecordFixture } from '../__fixtures__/botRecords';
import { convertOrderList } from '../convertOrderList';
import { getInnerOrder, innerOrderKeyByType } from '../innerOrder';
import { convertToExchangeOrder } from './convertToExchangeOrder';

/**
 * Hands back the thrown value itself, because the converters throw plain strings that `toBe` can
 * compare. If nothing is thrown, the text returned matches no expected message, so the test fails
 * and shows the result.
 */
function failureOf(action: () => unknown): unknown {
  try {
    return `no failure, but ${action()}`;
  } catch (reason) {
    return reason;
  }
}

describe('a bot record', () => {
  // `limit` and `market` are spot orders, which take another path than bots. The remaining keys
  // are the test cases, so a bot type added to the map is tested, too.
  const { limit, market, ...botTypes } = innerOrderKeyByType;
  it.each(Object.keys(botTypes) as BotType[])(
    'of type %s gets the record of its type and no other',
    (type) => {
      const record = botRecordFixture(type);
      const order = convertToExchangeOrder(record);
      // Collects each field named like an inner record; plain `exchange` doesn't match. Comparing
      // with a list of one also catches a second record.
      const inner = Object.entries(order ?? {}).filter(([key]) => /^exchange.+Order$/.test(key));
      expect(inner.map(([, value]) => value)).toEqual([order && getInnerOrder(order)]);
      expect(order).toMatchObject({ id: 'bot', isRunning: true, originOrderData: record });
    },
  );

  it('is left out when it has no data, or its type no record', () => {
    // `JSON.parse` gives `any`, which gets the empty data past the type check.
    const empty = JSON.parse(JSON.stringify({ ...botRecordFixture('grid'), kv_order_data: {} }));
    const orders = [null, empty, botRecordFixture('trailing_buy', { status: 'running' })];
    expect(orders.map((record) => convertToExchangeOrder(record))).toEqual(
      Array(3).fill(undefined),
    );
  });

  it('fails to convert for an unknown exchange, and when data is missing', () => {
    const unknown = botRecordFixture('grid', {}, { exchange: 'Nowhere' });
    expect(failureOf(() => convertToExchangeOrder(unknown))).toBe('not support Nowhere yet');
    const { kv_order_data: _, ...cut } = botRecordFixture('grid');
    const malformed = JSON.parse(JSON.stringify(cut));
    expect(failureOf(() => convertToExchangeOrder(malformed))).toBe('bot bot has no data');
    // A key with the value `undefined` still counts in `Object.keys`, so this bot isn't taken for
    // one with empty data and reaches its own converter.
    const noCoins = botRecordFixture('smart_rebalance', { portfolio: undefined });
    expect(failureOf(() => convertToExchangeOrder(noCoins))).toBe('bot bot has no portfolio');
  });

  // The base keeps the server's spelling unless the type's converter changes it, whereas the
  // symbol is in capitals for all three.
  it.each([
    { type: 'grid_classic', base: 'BTC', closeTimestamp: 0 },
    { type: 'grid', base: 'btc', closeTimestamp: 0 },
    { type: 'smart_trade', base: 'btc', closeTimestamp: undefined },
  ] as const)(
    'of type $type has the base $base and, while it runs, the closing time $closeTimestamp',
    ({ type, base, closeTimestamp }) => {
      const order = convertToExchangeOrder(botRecordFixture(type, {}, { base: 'btc' }));
      expect(order).toMatchObject({ base, symbol: 'BTC/USDT' });
      expect(order?.closeTimestamp).toBe(closeTimestamp);
    },
  );

  // The field that must win holds "why", the others "no". `ig` needs two rows, as either field can
  // supply its message.
  it.each([
    ['grid_pro', { reason_by: 'why', error: 'no', status: 'no' }],
    ['grid', { status: 'why', reason_by: 'no' }],
    ['trailing_stop', { status: 'why', reason_by: 'no' }],
    ['aip', { error: 'why', reason_by: 'no' }],
    ['twap', { error: 'why', reason_by: 'no' }],
    ['ig', { reason_by: 'why', error: 'no' }],
    ['ig', { reason_by: '', error: 'why' }],
    ['stop_limit_pro', { reason_by: 'why', error: 'no' }],
    ['smart_trade', { error: 'why', reason_by: 'no' }],
  ] as const)('of type %s takes its message from %o', (type, data) => {
    expect(convertToExchangeOrder(botRecordFixture(type, data))?.msg).toBe('why');
  });

  // A bot that is being canceled still counts as running, but a partly filled one has ended.
  it.each([
    ['pending', 'submitted', true],
    ['pre-cancel', 'canceling', true],
    ['partial_filled', 'filled', false],
    ['canceled', 'canceled', false],
    ['rejected', 'canceled', false],
  ])('that is "%s" on the server is %s', (status, state, isRunning) => {
    expect(convertToExchangeOrder(botRecordFixture('aip', {}, { status }))).toMatchObject({
      state,
      isRunning,
    });
  });
});

describe('a list of bots', () => {
  afterEach(() => vi.restoreAllMocks());

  it('leaves out the records that can’t be converted, and logs failures', () => {
    const log = vi.spyOn(getTradeDependencyInstance(), 'log');
    const orders = convertOrderList([
      botRecordFixture('grid', {}, { kv_order_id: 'first' }),
      botRecordFixture('grid', {}, { kv_order_id: 'lost', exchange: 'nowhere' }),
      botRecordFixture('trailing_sell', { status: 'running' }),
      JSON.parse('"torn"'),
      botRecordFixture('aip', {}, { kv_order_id: 'last' }),
    ]);
    // The `trailing_sell` bot and the torn text convert to `undefined` without a throw, so the
    // unknown exchange accounts for the single log entry.
    expect(orders.map(({ id }) => id)).toEqual(['first', 'last']);
    expect(log).toHaveBeenCalledOnce();
    expect(log.mock.lastCall?.[2]).toContain('lost');
  });
});
