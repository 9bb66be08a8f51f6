/*
 * Renders the order list inside a small host that puts the reported orders into its own state. A
 * report can thus render the list again, which is where an unstable effect would start a loop. The
 * test checks which orders are reported and that the reports come to rest.
 */
import { createFakeAPI, type ExchangeOrder } from '@kestrelvane/trade_lib';
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { screen } from '@testing-library/react';
import { useState } from 'react';
import { of } from 'rxjs';
import { expect, test } from 'vitest';
import { press } from '../../__fixtures__/formHands';
import { renderInTheme } from '../../__fixtures__/renderInTheme';
import { OrderPairType } from '../../bots/types/tradeEnums';
import { ManualOrderList } from './ManualOrderList';

const Stack = createNativeStackNavigator();

const openOrder = (orderType: string, base = 'BTC') =>
  ({
    id: `${orderType} ${base}`,
    orderType,
    base,
    baseDisplay: base,
    quote: 'USDT',
    state: 'submitted',
    timestamp: 1_700_000_000_000,
  }) as ExchangeOrder;

const tradeApi = createFakeAPI('quilmo.v2');
/**
 * Kept outside React's state, so that counting causes no render.
 */
let reports = 0;

/** Keeps the reported orders in its state, and makes a new record of its pair in each render. */
const Host = () => {
  const [scope, setScope] = useState<OrderPairType>(OrderPairType.current);
  // Undefined until the first report. The text then reads "reported: undefined", which differs
  // from the "reported:" of an empty array.
  const [orders, setOrders] = useState<readonly ExchangeOrder[]>();
  return (
    <>
      <button type="button" onClick={() => setScope(OrderPairType.all)}>
        All pairs
      </button>
      <p>{`reported: ${orders?.map(({ id }) => id)}`}</p>
      <ManualOrderList
        queryOpen
        isLogin
        isPageFocused
        tradeApi={tradeApi}
        exchangeSymbolInfo={{ base: 'BTC', baseDisplay: 'BTC', quote: 'USDT' }}
        currentOrderPairType={scope}
        setTradeOrders={(next) => {
          reports += 1;
          // Ends an endless loop of reports and renders, so that the test fails instead of hanging.
          if (reports < 10) setOrders(next);
        }}
      />
    </>
  );
};

test('reports the listed limit and market orders of a pair to the host, but none of all pairs', async () => {
  // Of these four orders, the third drops out because of its type and the fourth because of its
  // pair.
  tradeApi.queryManualOrders = () =>
    of([
      openOrder('limit'),
      openOrder('market'),
      openOrder('stop_limit_pro'),
      openOrder('limit', 'ETH'),
    ]);
  renderInTheme(
    <NavigationContainer>
      <Stack.Navigator>
        <Stack.Screen name="Orders" component={Host} />
      </Stack.Navigator>
    </NavigationContainer>,
  );
  await screen.findByText('reported: limit BTC,market BTC');
  await press('All pairs');
  // Matches the whole trimmed text, so the earlier report with two orders can't satisfy it.
  await screen.findByText('reported:');
  expect(reports).toBeLessThan(10);
});
