/*
 * Tests how `BotListData` merges pages, pushes and reloads when they overlap. A fake service
 * records each request with its token and a subject, so a test decides when and in which order
 * responses arrive. `answer` replies to the newest request, and earlier ones are answered through
 * their index in `requests`.
 */
import type { BotOrderPage } from '@kestrelvane/trade_lib';
import { Subject } from 'rxjs';
import { beforeEach, expect, test } from 'vitest';
import { botOf } from '../__fixtures__/bots';
import { BotListData } from './BotListData';

/** Creates the record of a bot. The higher its number, the newer the bot. */
const bot = (number: number, profit = '0') =>
  botOf(
    'grid_v3',
    { grid_profit: profit },
    { kv_order_id: String(number), create_time: 1_700_000_000_000 + number },
  );

let data: BotListData;
let requests: { token?: string; answer: Subject<BotOrderPage> }[];

const service = (token?: string) => {
  const answer = new Subject<BotOrderPage>();
  requests.push({ token, answer });
  return answer;
};
/**
 * A null token marks the last page. Each request takes one answer, because `BotListData`
 * unsubscribes after the first.
 */
const answer = (numbers: number[], nextPageToken: string | null = null) =>
  requests.at(-1)?.answer.next({ orders: numbers.map((number) => bot(number)), nextPageToken });
const listed = () => data.state.value.orders.map(({ id }) => id).join(' ');
const profitOf = (id: string) =>
  data.state.value.orders.find((order) => order.id === id)?.exchangeGridV3Order?.gridProfitOriginal;

beforeEach(() => {
  data = new BotListData();
  requests = [];
});

test('loads one page after another until the last one', () => {
  // Does nothing, because no service is set yet. The call after `open` is ignored too, as the
  // first page is still loading.
  data.loadNextPage();
  data.open(service);
  data.loadNextPage();
  expect(data.state.value).toMatchObject({ orders: [], isLoading: true });
  answer([9, 8], 'two');
  data.loadNextPage();
  // Ignored, because the call before it has already set `isRefreshing`.
  data.loadNextPage();
  expect(requests.map(({ token }) => token)).toEqual([undefined, 'two']);
  answer([7], null);
  expect(listed()).toBe('9 8 7');
  expect(data.paging.value.noMoreData).toBe(true);
  data.loadNextPage();
  expect(requests).toHaveLength(2);

  data.refresh();
  expect(data.state.value).toMatchObject({ isPulled: true, isLoading: false });
  answer([9, 8], 'two');
  // Bot 7 is gone although a second page exists: a pull forgets which pages the orders were on.
  expect(listed()).toBe('9 8');
  expect(data.paging.value.noMoreData).toBe(false);
  expect(data.state.value.isPulled).toBe(false);
});

test('pushes that arrive during a load are merged into the loaded page', () => {
  data.open(service);
  data.push(bot(8, '1'));
  data.push(bot(10));
  data.push(bot(8, '2'));
  data.push(bot(1));
  expect(listed()).toBe('');
  answer([9, 8]);
  // Bot 10 is newer than the page's first bot, 9, and is added. Bot 1 is older and unlisted, so it
  // is left out. Of the two pushes for bot 8, the later one wins.
  expect(listed()).toBe('10 9 8');
  expect(profitOf('8')).toBe(2);

  // The next response of the service replaces the values of a pushed bot.
  data.reload();
  expect(listed()).toBe('10 9 8');
  answer([9, 8]);
  expect(listed()).toBe('9 8');
  expect(profitOf('8')).toBe(0);
});

test('responses to requests of an earlier list are ignored', () => {
  data.open(service);
  answer([9], 'two');
  data.loadNextPage();
  data.refresh();
  data.open(service);
  // Skips the first page's request, which was answered. The last request belongs to the reopened
  // list.
  const [, further, pulled] = requests;
  further?.answer.next({ orders: [bot(1)], nextPageToken: null });
  pulled?.answer.next({ orders: [bot(2)], nextPageToken: null });
  expect(data.state.value).toEqual({ orders: [], isLoading: true, isPulled: false });
  answer([5]);
  expect(listed()).toBe('5');
});

test('a reloaded first page is followed by its own second page', () => {
  data.open(service);
  answer([9, 8], 'old');
  data.loadNextPage();
  data.reload();
  answer([9, 7], 'new');
  expect(requests.at(-1)?.token).toBe('new');
  // Answers the cancelled request for the old second page. Its null token would otherwise end the
  // paging.
  requests[1]?.answer.next({ orders: [bot(7)], nextPageToken: null });
  answer([6, 5]);
  expect(listed()).toBe('9 7 6 5');
});

test('a reload shows the first page at once, and fetches older pages when they become visible', () => {
  // Leaves out the three requests that load the list at first.
  const tokens = () => requests.slice(3).map(({ token }) => token);
  data.open(service);
  answer([9, 8], 'after 8');
  data.loadNextPage();
  answer([7, 6], 'after 6');
  data.loadNextPage();
  answer([5, 4], 'after 4');
  data.setVisibleIds(['9', '8']);
  data.reload();
  answer([10, 8], 'after 8');
  // Bot 9 is newer than the page's last bot, 8, but missing from the page, so it was removed. Bots
  // 7 to 4 are older and stay.
  expect(listed()).toBe('10 8 7 6 5 4');
  expect(tokens()).toEqual([undefined]);

  // If two pages are visible, each is fetched once.
  data.setVisibleIds(['6', '5']);
  data.setVisibleIds(['7', '6', '5']);
  expect(tokens()).toEqual([undefined, 'after 8', 'after 6']);
  answer([4, 3], 'after 3');
  // This answers the request for `after 6`, the page of 5 and 4. Bot 5 is missing from it and
  // disappears, while 7 and 6 stay because their own request is still open.
  expect(listed()).toBe('10 8 7 6 4 3');
  data.loadNextPage();
  expect(requests.at(-1)?.token).toBe('after 3');

  data.refresh();
  answer([10, 8], 'after 8');
  expect(listed()).toBe('10 8');
});
