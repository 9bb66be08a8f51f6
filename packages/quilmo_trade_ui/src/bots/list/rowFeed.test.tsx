/*
 * Checks when each card takes over new prices from the shared feed. Two cards use the hook with
 * the same feed, and the test changes prices, visible ids and scroll speed step by step, so each
 * step starts from the state that the last one left.
 */
import { act, renderHook } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { botOf } from '../__fixtures__/bots';
import type { CardTickerMap } from './cardTickers';
import { createRowFeed, RowFeedContext, useRowFeed } from './rowFeed';

beforeEach(() => void vi.useFakeTimers());

test('visible cards receive new prices one after the other, and hidden cards keep their last ones', () => {
  // The maps are all empty and differ only by identity, which is what the hook compares. The index
  // serves as the price number.
  const prices: CardTickerMap[] = [new Map(), new Map(), new Map()];
  const feed = createRowFeed();
  const update = (priceNumber: number, visibleIds: string[]) =>
    act(() =>
      feed.next({ ...feed.value, tickers: prices[priceNumber] as CardTickerMap, visibleIds }),
    );
  const scroll = (isFast: boolean) => act(() => feed.next({ ...feed.value, isFast }));
  const renders = vi.fn();
  const wrapper = ({ children }: PropsWithChildren) => (
    <RowFeedContext value={feed}>{children}</RowFeedContext>
  );
  const bots = ['first', 'second'].map((id) => botOf('grid_v3', {}, { kv_order_id: id }));
  const cards = bots.map((bot) =>
    renderHook(
      () => {
        renders();
        return useRowFeed(bot);
      },
      { wrapper },
    ),
  );
  /** For each card, the number of its prices (-1 for none) and whether it is visible. */
  const shown = () =>
    cards.map(({ result: { current } }) => [prices.indexOf(current.tickers), current.isVisible]);

  // The first card is at position 0 and updates at once. The second is at position 1 and waits 1 *
  // 34 ms.
  update(0, ['first', 'second']);
  expect(shown()).toEqual([
    [0, true],
    [-1, false],
  ]);
  act(() => vi.advanceTimersByTime(34));
  expect(shown()[1]).toEqual([0, true]);

  update(1, ['second']);
  expect(shown()).toEqual([
    [0, false],
    [1, true],
  ]);
  renders.mockClear();
  update(1, ['other', 'second']);
  act(() => vi.advanceTimersByTime(1000));
  expect(renders).not.toHaveBeenCalled();
  update(2, ['first', 'second']);
  expect(shown()[0]).toEqual([2, true]);

  // While the user scrolls fast, only the cards that leave the screen change.
  scroll(true);
  // The second card still changes to price 2, because its 34 ms delay began before the fast
  // scroll. Price 0 is held until the scroll slows down.
  update(0, ['second']);
  act(() => vi.advanceTimersByTime(1000));
  expect(shown()).toEqual([
    [2, false],
    [2, true],
  ]);
  scroll(false);
  expect(shown()[1]).toEqual([0, true]);
});
