/*
 * Checks that a wrapped card ignores new ticker objects with unchanged prices, but renders when a
 * price differs. `cardAt` builds a new ticker array each time, so comparing references alone would
 * fail the test.
 */
import type { Ticker } from '@kestrelvane/trade_lib';
import { render } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { botOf } from '../__fixtures__/bots';
import type { WrappedCardProps } from './OrderProfitProps';
import { orderProfitWrapped } from './orderProfitWrapped';

test('the card of a basket renders again only when one of its coins has a new price', () => {
  const Card = vi.fn((_: WrappedCardProps) => null);
  const WrappedCard = orderProfitWrapped(Card);
  const basket = botOf('smart_rebalance');
  // Shared by all renders, so that only the tickers differ between them.
  const visibleItem = [basket];
  const cardAt = (latest: number) => (
    <WrappedCard
      exchangeOrder={basket}
      isFocused
      visibleItem={visibleItem}
      basesTicker={[{ base: 'BTC', quote: 'USDT', latest } as Ticker]}
    />
  );
  const { rerender } = render(cardAt(26_000));
  // Forgets the calls from mounting, which would fail the next check.
  Card.mockClear();
  rerender(cardAt(26_000));
  expect(Card).not.toHaveBeenCalled();
  rerender(cardAt(26_001));
  expect(Card.mock.lastCall?.[0].basesTicker).toMatchObject([{ latest: 26_001 }]);
});
