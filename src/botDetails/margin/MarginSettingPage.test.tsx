/*
 * Renders the margin page for three bots against a fake exchange API, and checks which account's
 * free USDT is offered as margin. The spot account holds 50 and the futures account 70, so the
 * number on the screen tells which one was read. Store, ticker and provider are prepared before
 * rendering, because the page shows a loading view as long as it lacks a symbol, a ticker or a
 * balance.
 */
import { botOf } from '@kestrelvane/quilmo_trade_ui/src/bots/__fixtures__/bots';
import { createFakeAPI, type ExchangeSymbol } from '@kestrelvane/trade_lib';
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { render, screen } from '@testing-library/react';
import { of } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { GlobalTickerCache } from '../../device/GlobalTickerCache';
import { ExchangeDataProvider } from '../../markets/ExchangeDataProvider';
import { AppStateProvider } from '../../navigation/useAppActive';
import { InApp } from '../../start/__fixtures__/InApp';
import { startApp } from '../../start/__fixtures__/phone';
import { TYPE_ACCOUNT_INIT, TYPE_KEY_INFO_LIST_UPDATE } from '../../store/actionTypes';
import { dispatch } from '../../store/dispatch';
import { keyOf, listedPair } from '../../trade/__fixtures__/selection';
import MarginSettingPage from './MarginSettingPage';

const Stack = createNativeStackNavigator();

/**
 * The two grids differ in their base as well as in their type: the pair listed below becomes
 * "BTC/USDT" for this one and "BTC.SWAP/USDT" for the futures grid.
 */
const spotGrid = { type: 'leverage_grid', base: 'BTC', exchange: 'quilmo.v2' } as const;
const futuresGrid = { type: 'future_grid', base: 'BTC.SWAP', exchange: 'quilmo.v2' } as const;

it.each([
  ['a leveraged grid', 'spot', spotGrid, 50],
  ['a futures grid', 'futures', futuresGrid, 70],
  [
    "a bot on another exchange, before the user's keys are loaded,",
    'spot',
    { ...spotGrid, exchange: 'kucoin' },
    50,
  ],
] as const)('offers %s the margin of the %s account', async (_, _account, bot, margin) => {
  startApp();
  const { type, base, exchange } = bot;
  // The third case skips both dispatches, so the page must not take the bot's key for a deleted
  // one while the list of keys is unknown.
  if (exchange === 'quilmo.v2') {
    // The list of keys may lack the one of the operator's exchange, which works all the same.
    dispatch(TYPE_ACCOUNT_INIT, { userId: '7' });
    dispatch(TYPE_KEY_INFO_LIST_UPDATE, { userId: '7', keyInfos: [keyOf('kucoin')] });
  }
  const order = botOf(type, {}, { base, exchange });
  const pair: ExchangeSymbol = listedPair(`${base}/USDT`);
  GlobalTickerCache.shared.updateTicker({
    ...{ exchange: order.exchange, symbol: pair.symbol, base, quote: 'USDT', latest: 26000 },
    ...{ prev24HPrice: 1, high: 1, low: 1, baseVol: 1, quoteVol: 1 },
  });
  // With nothing frozen, the available amount equals the balance.
  const rows = (available: number) => [
    { currency: 'USDT', currencyAlias: 'USDT', available, balance: available, frozen: 0 },
  ];
  const api = createFakeAPI('quilmo.v2');
  vi.spyOn(api, 'fetchFullBalanceObservable').mockReturnValue(
    of({ trade: rows(50), swap: rows(70), fund: [], debt: [] }),
  );
  const provider = {
    api,
    getExchangeSymbols: () => of([pair]),
    getExchangeSymbolsFromLocal: () => of([pair]),
  } as unknown as ExchangeDataProvider;
  // Both lookups return the same stub, so the page reaches this API whichever of them it goes
  // through.
  vi.spyOn(ExchangeDataProvider, 'getExchangeDataProviderByKeyInfo').mockReturnValue(provider);
  vi.spyOn(ExchangeDataProvider, 'getFakeProvider').mockReturnValue(provider);
  render(
    <AppStateProvider>
      <NavigationContainer>
        <Stack.Navigator>
          <Stack.Screen
            name="margin"
            component={MarginSettingPage}
            initialParams={{ orderId: order.id, orderInfo: order }}
          />
        </Stack.Navigator>
      </NavigationContainer>
    </AppStateProvider>,
    { wrapper: InApp },
  );
  // The amount is read from the node next to the title. parseFloat ignores a coin name behind the
  // number, and a missing node gives NaN, which fails the comparison.
  const title = await screen.findByText('trade_available_margin');
  expect(Number.parseFloat(title.nextSibling?.textContent ?? '')).toBe(margin);
});
