import { botOf } from '@kestrelvane/quilmo_trade_ui/src/bots/__fixtures__/bots';
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render, waitFor } from '@testing-library/react';
import { Observable } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { moveApp } from '../../../web/phone/AppState';
import { ExchangeDataProvider } from '../../markets/ExchangeDataProvider';
import { AppStateProvider } from '../../navigation/useAppActive';
import { InApp } from '../../start/__fixtures__/InApp';
import { startApp } from '../../start/__fixtures__/phone';
import GridProDetailRouter from './GridProDetailRouter';

const Stack = createNativeStackNavigator();

it('polls a bot and its open orders only while the app is in the foreground', async () => {
  startApp();
  const bot = botOf('grid_v3');
  const { api } = ExchangeDataProvider.getExchangeDataProviderNew(
    bot.exchange ?? '',
    bot.key_id ?? '',
  );
  const activeRequests = new Set<string>();
  const pendingRequest = (name: string) => () =>
    new Observable<never>(() => {
      activeRequests.add(name);
      return () => activeRequests.delete(name);
    });
  vi.spyOn(api, 'getQueryGridBasicInfoObservable').mockImplementation(pendingRequest('bot'));
  vi.spyOn(api, 'getQueryGridOpenOrdersObservable').mockImplementation(pendingRequest('orders'));
  const params = { orderInfo: bot, orderId: bot.id, orderType: bot.orderType };
  render(
    <AppStateProvider>
      <NavigationContainer>
        <Stack.Navigator>
          <Stack.Screen name="details" component={GridProDetailRouter} initialParams={params} />
        </Stack.Navigator>
      </NavigationContainer>
    </AppStateProvider>,
    { wrapper: InApp },
  );
  await waitFor(() => expect([...activeRequests]).toEqual(['orders', 'bot']));
  act(() => moveApp('background'));
  expect([...activeRequests]).toEqual([]);
  act(() => moveApp('foreground'));
  expect([...activeRequests]).toEqual(['orders', 'bot']);
});
