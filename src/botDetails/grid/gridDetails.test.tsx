/*
 * Renders the details page in a real navigator and checks how it behaves around its requests: they
 * stop in the background, a bot without a listed pair is still shown, and a refusal closes the
 * page with its reason. The first two tests open the page with a full record, as from a previous
 * screen; the last one passes only an id and a type, as a notification does.
 */
import { OverlayRoot } from '@kestrelvane/quilmo_trade_ui';
import { botOf } from '@kestrelvane/quilmo_trade_ui/src/bots/__fixtures__/bots';
import type { ExchangeOrder } from '@kestrelvane/trade_lib';
import { markRefusal } from '@kestrelvane/trade_lib/src/errors/refusal';
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render, screen, waitFor } from '@testing-library/react';
import { Observable, throwError } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { moveApp } from '../../../web/phone/AppState';
import { ExchangeDataProvider } from '../../markets/ExchangeDataProvider';
import { AppStateProvider } from '../../navigation/useAppActive';
import { InApp } from '../../start/__fixtures__/InApp';
import { startApp } from '../../start/__fixtures__/phone';
import GridProDetailRouter from './GridProDetailRouter';

const Stack = createNativeStackNavigator();

const showDetails = (bot: ExchangeOrder) => {
  const params = { orderInfo: bot, orderId: bot.id, orderType: bot.orderType };
  return render(
    <AppStateProvider>
      <NavigationContainer>
        <Stack.Navigator>
          <Stack.Screen name="details" component={GridProDetailRouter} initialParams={params} />
        </Stack.Navigator>
      </NavigationContainer>
    </AppStateProvider>,
    { wrapper: InApp },
  );
};

it('polls a bot and its open orders only while the app is in the foreground', async () => {
  startApp();
  const bot = botOf('grid_v3');
  // The spies below are set on this object, so it has to be the provider that the page gets for
  // the bot's exchange and key.
  const { api } = ExchangeDataProvider.getExchangeDataProviderNew(
    bot.exchange ?? '',
    bot.key_id ?? '',
  );
  const activeRequests = new Set<string>();
  // Makes a request that never answers. Subscribing adds its name and unsubscribing removes it, so
  // the set holds just the requests that are open at the moment.
  const pendingRequest = (name: string) => () =>
    new Observable<never>(() => {
      activeRequests.add(name);
      return () => activeRequests.delete(name);
    });
  vi.spyOn(api, 'getQueryGridBasicInfoObservable').mockImplementation(pendingRequest('bot'));
  vi.spyOn(api, 'getQueryGridOpenOrdersObservable').mockImplementation(pendingRequest('orders'));
  showDetails(bot);
  // A set lists its names in the order of insertion, so this also expects the tab's request to
  // start before the bot's.
  await waitFor(() => expect([...activeRequests]).toEqual(['orders', 'bot']));
  act(() => moveApp('background'));
  // No waiting here: the requests must have ended by the time `act` returns.
  expect([...activeRequests]).toEqual([]);
  act(() => moveApp('foreground'));
  expect([...activeRequests]).toEqual(['orders', 'bot']);
});

it('shows a stopped bot whose pair the exchange no longer lists', async () => {
  startApp();
  // Without symbol data, the first tab falls back to the bot's own base, quote and display name.
  showDetails(botOf('grid_v3', {}, { status: 'canceled' }));
  await screen.findByText('grid_detail_stop_order');
});

it('shows why the bot of a notification is not available, and closes the page', async () => {
  startApp();
  // The route below has no record that names an exchange and key, so the stub is set on the fake
  // provider.
  const { api } = ExchangeDataProvider.getFakeProvider('quilmo.v2');
  // Marked as a refusal, because the page shows the message of a refusal to the user.
  const refusal = markRefusal({ code: -1, message: 'you have no such bot' });
  vi.spyOn(api, 'getQueryGridBasicInfoObservable').mockReturnValue(throwError(() => refusal));
  // The initial state puts this route at index 1, above 'tabs', so `canGoBack` is true and the
  // page has somewhere to return to.
  const details = { name: 'details', params: { orderId: '7', orderType: 'grid_v3' } };
  render(
    <AppStateProvider>
      <OverlayRoot>
        <NavigationContainer initialState={{ index: 1, routes: [{ name: 'tabs' }, details] }}>
          <Stack.Navigator>
            <Stack.Screen name="tabs">{() => null}</Stack.Screen>
            <Stack.Screen name="details" component={GridProDetailRouter} />
          </Stack.Navigator>
        </NavigationContainer>
      </OverlayRoot>
    </AppStateProvider>,
    { wrapper: InApp },
  );
  await screen.findByText('you have no such bot');
  // The stack's header shows the name of the visible route, so this heading proves that the
  // details have closed.
  await screen.findByRole('heading', { name: 'tabs' });
});
