/*
 * Tests the trigger price page from the outside: prices are typed into its fields, the confirm
 * button is pressed, and the coins given to the callback are checked. `open` prepares everything
 * the page reads, so it has to run before a test's other steps. The ticker stream is replaced
 * either by one that emits once or by one that stays silent, which makes the present price known
 * at once or not at all.
 */
import {
  type ExchangeSymbol,
  getTradeDependencyInstance,
  type Ticker,
} from '@kestrelvane/trade_lib';
import type { SRCoinEntry } from '@kestrelvane/trade_processors';
import { act, fireEvent, screen } from '@testing-library/react';
import { NEVER, of } from 'rxjs';
import { expect, test, vi } from 'vitest';
import { fieldValues, press } from '../../../__fixtures__/formHands';
import { renderInTheme } from '../../../__fixtures__/renderInTheme';
import { SRTriggerPriceSetting } from './SRTriggerPriceSetting';

/**
 * Shared by the mocked `useRoute` and `open`, which replaces `params` before it renders the page.
 */
const route: { params?: object } = {};
vi.mock('@react-navigation/native', () => ({
  // As the page can't go back, it stays mounted after confirming. The first test relies on this to
  // change a price and confirm a second time.
  useNavigation: () => ({ canGoBack: () => false }),
  useRoute: () => route,
}));

const coinOf = (index: number, base: string, percent: string, more: object = {}): SRCoinEntry => ({
  index,
  percent,
  symbol: { base, quote: 'USDT', baseDisplay: base, precision: 2 } as ExchangeSymbol,
  ...more,
});
const belowNinety = { condition: '90', condition_direction: '-1' };

const open = async (tickers?: object) => {
  const app = getTradeDependencyInstance();
  vi.spyOn(app, 'getRunTimeHost').mockReturnValue({} as never);
  vi.spyOn(app, 'getTickerWsStream').mockReturnValue(
    tickers ? of(tickers as Record<string, Ticker>) : NEVER,
  );
  // The order by index differs from the order on the page: BTC has the largest share but comes
  // second here. USDT is the quote coin of its own symbol, so it gets no field.
  const coins = [
    coinOf(0, 'ETH', '0.2'),
    coinOf(1, 'BTC', '0.5', belowNinety),
    coinOf(2, 'USDT', '0.3'),
  ];
  const onCoinsChanged = vi.fn<(coins: SRCoinEntry[]) => void>();
  route.params = { coins, onCoinsChanged };
  renderInTheme(<SRTriggerPriceSetting />);
  await act(async () => {});
  return { coins, onCoinsChanged };
};

/**
 * `index` counts the fields as displayed, not the coins: 0 is BTC and 1 is ETH.
 */
const enterPrice = async (index: number, text: string) => {
  const field = screen.getAllByRole('textbox')[index];
  await act(async () => void (field && fireEvent.change(field, { target: { value: text } })));
};

test('derives the direction of a trigger from the present price, and lists the largest coin first', async () => {
  const { coins, onCoinsChanged } = await open({
    'BTC/USDT': { latest: 100 },
    'ETH/USDT': { latest: 10 },
  });
  expect(fieldValues()).toEqual(['90', '']);
  await enterPrice(0, '100');
  // The comma is expected to arrive as a point. 9.99 lies below ETH's price of 10, so its
  // direction is "-1", while BTC's 100 equals its price and counts as "1".
  await enterPrice(1, '9,99');
  // Typing must not alter the coins of the route; the saved trigger of 90 is still there before
  // confirming.
  expect(coins[1]).toMatchObject(belowNinety);
  await press('trade_enter');
  expect(onCoinsChanged.mock.lastCall?.[0]).toMatchObject([
    { index: 0, condition: '9.99', condition_direction: '-1' },
    { index: 1, condition: '100', condition_direction: '1' },
    { index: 2 },
  ]);
  // Field 1 is ETH, which is coin 0 in the list passed to the callback.
  await enterPrice(1, '0');
  await press('trade_enter');
  expect(onCoinsChanged.mock.lastCall?.[0][0]?.condition).toBeUndefined();
});

test('rejects a trigger price while the present price is unknown, but allows to clear the field', async () => {
  const { onCoinsChanged } = await open();
  await enterPrice(1, '9');
  await screen.findByText('trade_query_ticker_error');
  expect(fieldValues()).toEqual(['90', '']);
  // Clearing BTC's saved trigger needs no present price, so it works although no ticker arrives.
  await enterPrice(0, '');
  await press('trade_enter');
  const [changed] = onCoinsChanged.mock.lastCall ?? [];
  expect(changed?.map(({ condition }) => condition)).toEqual([undefined, undefined, undefined]);
});
