/*
 * Tests which bots a list shows and how pushes change it. The first tests call the pure functions
 * for sections, merging, repetition and filtering with bots from fixtures. The last two run the
 * reload hooks on a real `BotListData`, with a subject in place of the account socket and a fake
 * request for pages, and count the requests.
 */
import {
  type BotOrderPage,
  type ExchangeOrder,
  getTradeDependencyInstance,
  PRODUCT_TYPE,
} from '@kestrelvane/trade_lib';
import { renderHook } from '@testing-library/react';
import { type Observable, of, Subject } from 'rxjs';
import { expect, test, vi } from 'vitest';
import { botOf } from '../__fixtures__/bots';
import { OrderListStatus, OrderPairType } from '../types/tradeEnums';
import { BotListData } from './BotListData';
import { useReloadAfterSilence, useReloadForEndedBots } from './botOrderListHooks';
import { getOrderListData, updateOrderList } from './orderSections';
import { isBotOfList, mergePushedBot, repeatsPush } from './pushedBots';

const ended = { status: 'canceled' };
/**
 * Two bots share the id "btc" but have different pairs. The list of all pairs shows that id once,
 * while the lists of current and other pairs each show their own bot. A bot that is still closing
 * counts as running, and an ended `aip` bot stays among the running ones as long as it can be
 * retried.
 */
const bots = [
  botOf('grid_v3', {}, { kv_order_id: 'btc' }),
  botOf('grid_v3', {}, { kv_order_id: 'eth', base: 'ETH' }),
  botOf('grid_v3', {}, { kv_order_id: 'btc', base: 'ETH' }),
  botOf('grid_v3', {}, { kv_order_id: 'closing', status: 'canceling' }),
  botOf('grid_v3', ended, { kv_order_id: 'ended', ...ended }),
  botOf('aip', { ...ended, can_retry: true }, { kv_order_id: 'stopped', ...ended }),
  botOf('aip', { ...ended, can_retry: false }, { kv_order_id: 'deleted', ...ended }),
];

test.each([
  ['running', 'all', 'btc eth closing stopped'],
  ['running', 'current', 'btc closing stopped'],
  ['running', 'other', 'eth btc'],
  ['history', 'all', 'ended stopped deleted'],
] as const)('the %s list of %s pairs shows %s', (status, scope, expected) => {
  const sections = updateOrderList(bots, { base: 'BTC', baseDisplay: 'BTC', quote: 'usdt' });
  const [{ data }] = getOrderListData(OrderListStatus[status], OrderPairType[scope], sections);
  expect(data.map(({ id }) => id).join(' ')).toBe(expected);
});

test('a push keeps values that only lists contain, and adds no older bot of another page', () => {
  const listed = botOf('grid_pro', { trx_24h: 7 }, { kv_order_id: 'a' });
  const push = botOf('grid_pro', { trx_24h: undefined, grid_profit: '99' }, { kv_order_id: 'a' });
  // The push has no `trx_24h`, so the listed 7 survives, while its profit of 99 is taken over. The
  // push itself must stay unchanged.
  const [merged] = mergePushedBot([listed], push, 0);
  expect(merged?.exchangeGridProOrder).toMatchObject({ trx_24h: 7, gridProfitOriginal: 99 });
  expect(push.exchangeGridProOrder?.trx_24h).not.toBe(7);
  const [updated] = mergePushedBot(
    [listed],
    botOf('grid_pro', { trx_24h: 8 }, { kv_order_id: 'a' }),
    0,
  );
  expect(updated?.exchangeGridProOrder?.trx_24h).toBe(8);

  const older = botOf('grid_pro', {}, { kv_order_id: 'b', create_time: 1 });
  // The third argument is a lower limit for the start time of bots that aren't listed yet: the
  // older bot is left out here, but added below with the limit 0.
  expect(mergePushedBot([listed], older, listed.timestamp)).toEqual([listed]);
  expect(mergePushedBot([], older, 0)).toEqual([older]);
});

// The hook for pushes drops whatever counts as a repetition, so a wrong true would hide a change.
// That is why a type that isn't compared gives false even for equal bots.
test.each([
  ['the same state', 'grid_v3', {}, true],
  ['another cycle', 'grid_v3', { exchange_order_paired_count: 58 }, false],
  ['the next step', 'grid_v3', { status: 'destroy_grid' }, false],
  ['a type that is not compared', 'aip', {}, false],
] as const)('%s of a bot repeats the last push: %s %o %s', (_name, type, change, repeats) => {
  expect(repeatsPush(botOf(type), botOf(type, change))).toBe(repeats);
  expect(repeatsPush(botOf(type), botOf(type, change, { kv_order_id: 'other' }))).toBe(false);
});

test('a push after an unreadable record never counts as a repetition', () => {
  const damaged = botOf('grid_v3', { base_total_amount: '?' });
  expect(repeatsPush(damaged, botOf('grid_v3'))).toBe(false);
});

// An explicit list of types replaces the check of the exchange: the third argument is ignored for
// a type in the filter. Arbitrage bots belong to a list only if the filter names their type.
test.each([
  ['a bot of the exchange', 'grid_v3', undefined, 'quilmo.v2', true],
  ['a bot of another exchange', 'grid_v3', undefined, 'kucoin', false],
  ['any exchange', 'grid_v3', undefined, undefined, true],
  ['a type in the filter', 'grid_v3', ['grid_v3'], 'kucoin', true],
  ['a type outside the filter', 'ig', ['grid_v3'], 'quilmo.v2', false],
  ['arbitrage without a filter', 'cm_fsa', 'all', undefined, false],
  ['arbitrage on coins', 'cm_fsa', ['cm_fsa'], undefined, true],
  ['arbitrage, which this app does not offer', 'fsa', ['fsa'], undefined, false],
] as const)('a list takes %s: %s %o %s %s', (_name, type, filter, exchange, belongs) => {
  vi.spyOn(getTradeDependencyInstance(), 'getProductType').mockReturnValue(PRODUCT_TYPE.KV);
  expect(isBotOfList(botOf(type), filter, exchange)).toBe(belongs);
});

test('a bot that ends while the finished bots are listed appears between older and newer ones', () => {
  const finished = (id: number) =>
    botOf('grid_v3', ended, { kv_order_id: String(id), create_time: id, ...ended });
  const pushes = new Subject<ExchangeOrder>();
  const data = new BotListData();
  const fetchPage = vi.fn<() => Observable<BotOrderPage>>();
  // `of` answers at once, so each response must be prepared before the push that triggers its
  // request.
  fetchPage.mockReturnValueOnce(of({ orders: [finished(3), finished(1)], nextPageToken: null }));
  data.open(fetchPage);
  const observe = () => pushes;
  renderHook(() => useReloadForEndedBots(data, observe, 'quilmo.v2', OrderListStatus.history));

  // A push of a running bot causes no reload, even though the bot isn't listed.
  pushes.next(botOf('grid_v3', {}, { kv_order_id: '2', create_time: 2 }));
  expect(fetchPage).toHaveBeenCalledTimes(1);
  const orders = [3, 2, 1].map(finished);
  fetchPage.mockReturnValueOnce(of({ orders, nextPageToken: null }));
  pushes.next(finished(2));
  expect(data.state.value.orders.map(({ id }) => id)).toEqual(['3', '2', '1']);

  // The service may push an ended bot again, although its page isn't loaded.
  fetchPage.mockReturnValue(of({ orders, nextPageToken: 'more' }));
  // The first push reloads the list, but bot 0 is still not in it. The second push must not cause
  // a fourth request, or repeated pushes would reload the list again and again.
  for (const id of [0, 0]) pushes.next(finished(id));
  expect(fetchPage).toHaveBeenCalledTimes(3);
});

test('the visible list is loaded again after a minute without a push, one request at a time', () => {
  vi.useFakeTimers();
  const pushes = new Subject<ExchangeOrder>();
  // The hook subscribes again when this function changes, which would restart its minute, so all
  // renders share one function.
  const observe = () => pushes;
  const data = new BotListData();
  const answers: Subject<BotOrderPage>[] = [];
  data.open(() => {
    const answer = new Subject<BotOrderPage>();
    answers.push(answer);
    return answer;
  });
  const { rerender } = renderHook(
    ({ isVisible }) => useReloadAfterSilence(data, observe, 'quilmo.v2', isVisible),
    { initialProps: { isVisible: true } },
  );
  const respond = () => answers.at(-1)?.next({ orders: [], nextPageToken: null });
  // Returns the number of all requests so far, not just of those made during the given seconds.
  const requestsAfter = (seconds: number) => {
    vi.advanceTimersByTime(seconds * 1000);
    return answers.length;
  };

  // The first request is still unanswered, so the checks after 60 and 120 seconds send no other.
  expect(requestsAfter(130)).toBe(1);
  respond();
  expect(requestsAfter(40)).toBe(1);
  // The push at 170 seconds restarts the minute. The check due at 180 therefore doesn't happen,
  // and the reload comes at 230, between the next two expectations.
  pushes.next(botOf('grid_v3'));
  expect(requestsAfter(50)).toBe(1);
  expect(requestsAfter(20)).toBe(2);
  respond();
  // A hidden list ends the subscription, so ten more minutes of silence cause no request.
  rerender({ isVisible: false });
  expect(requestsAfter(600)).toBe(2);
});
