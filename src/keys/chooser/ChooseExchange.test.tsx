/*
 * Renders the page in a real stack navigator with mocked balances, and checks the order of its
 * rows and what it shows without keys. The mock reads the shared `keys` and `funds`, so a test
 * changes these to drive the page. The second test empties `keys` for good, so the first one has
 * to run before it.
 */
import { type FullBalance, State } from '@kestrelvane/trade_lib';
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render, screen } from '@testing-library/react';
import { useEffect, useState } from 'react';
import { BehaviorSubject } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { LocalCache } from '../../device/LocalCache';
import { InApp } from '../../start/__fixtures__/InApp';
import { settle, startApp } from '../../start/__fixtures__/phone';
import { dispatch } from '../../store/dispatch';
import { keyOf } from '../../trade/__fixtures__/selection';
import { listKeyBalances } from '../balances/keyBalances';
import { updateKeyInfoListFromLocal } from '../keyInfoList';
import { ChooseExchangePage } from './ChooseExchange';

const Stack = createNativeStackNavigator();

/** The balance in dollars of each key, by the key's exchange. */
const funds = new BehaviorSubject<Record<string, number>>({});

let keys = ['binance', 'kucoin', 'okex'].map((exchange) => keyOf(exchange));

/**
 * At a price of 1, the worth of the account equals the given dollars.
 */
const balanceOf = (dollars: number) =>
  ({ trade: [{ balance: dollars, usdPrice: 1 }], swap: [] as unknown[] }) as FullBalance;

// Vitest moves this call above the imports. That works because `funds` and `keys` are read only
// when the hook runs, after both have been set.
vi.mock('../balances/useKeyBalances', () => ({
  useKeyBalances: () => {
    const [dollars, setDollars] = useState(funds.value);
    useEffect(() => {
      const subscription = funds.subscribe(setDollars);
      return () => subscription.unsubscribe();
    }, []);
    // An exchange that is missing from `funds` gets no result, like a key whose balance hasn't
    // arrived.
    const results = Object.entries(dollars).map(
      ([exchange, balance]) =>
        [keyOf(exchange).key_id, { state: State.DONE, answer: balanceOf(balance) }] as const,
    );
    return listKeyBalances(keys, new Map(results));
  },
}));

/**
 * Matching only spot rows gives one entry per key. Cutting the text at the first parenthesis drops
 * the market and the balance.
 */
const readAccounts = () =>
  screen
    .getAllByRole('button', { name: /trade_spot_title/ })
    .map(({ textContent }) => textContent?.replace(/\(.*/, ''));

const openPage = () =>
  render(
    <NavigationContainer>
      <Stack.Navigator>
        <Stack.Screen name="ChooseExchange" component={ChooseExchangePage} />
      </Stack.Navigator>
    </NavigationContainer>,
    { wrapper: InApp },
  );

it('keeps each account at its place when another balance arrives', () => {
  startApp();
  openPage();
  act(() => funds.next({ kucoin: 100, okex: 10 }));
  expect(readAccounts()).toEqual(['Kucoin', 'OKEx', 'Binance']);
  // Sorted by size, Binance with 1000 would now move from last to first.
  act(() => funds.next({ kucoin: 100, okex: 500, binance: 1000 }));
  expect(readAccounts()).toEqual(['Kucoin', 'OKEx', 'Binance']);
});

it('offers to import a key instead of loading for ever when the user has none', async () => {
  keys = [];
  startApp();
  await settle();
  dispatch('type_account_sign_in', { userId: 'new' });
  LocalCache.set('key_list_new', { data: [] });
  await updateKeyInfoListFromLocal('new');
  openPage();
  await screen.findByText('trade_page_import');
});
