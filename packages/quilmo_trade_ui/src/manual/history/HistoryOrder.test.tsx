/*
 * Renders the history inside a real navigator and sheet host, since its title lives in the
 * navigator's header and its selector in a sheet. The test then follows one choice from the title
 * through the sheet and back to the title.
 */
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { press } from '../../__fixtures__/formHands';
import { renderInTheme } from '../../__fixtures__/renderInTheme';
import { StackBottomSheet } from '../../kit/sheets/StackBottomSheet';
import { HistoryOrder } from './HistoryOrder';

// Vitest hoists this call above the imports, so the modules loaded there already get the fixture.
vi.mock('../../kit/sheets/BottomSheet', () => import('../../kit/sheets/__fixtures__/BottomSheet'));

const Stack = createNativeStackNavigator();
const btc = { base: 'BTC', baseDisplay: 'BTC', quote: 'USDT' };

// `currentOrderPairType` is left out on purpose: the view then has to remember the choice itself.
test('a history whose host keeps no choice of pairs starts with all, and remembers the choice', async () => {
  const setCurrentOrderPairType = vi.fn();
  renderInTheme(
    <StackBottomSheet>
      <NavigationContainer>
        <Stack.Navigator>
          <Stack.Screen name="History">
            {() => (
              <HistoryOrder
                botOrderList={null}
                manualOrderList={null}
                exchangeSymbolInfo={btc}
                currentPosition={0}
                onVisibleChanged={() => {}}
                setCurrentOrderPairType={setCurrentOrderPairType}
                onSelectSymbolChanged={() => {}}
                navigation={{ navigate: () => {} }}
              />
            )}
          </Stack.Screen>
        </Stack.Navigator>
      </NavigationContainer>
    </StackBottomSheet>,
  );
  // The sheet is still closed, so this presses the title; the next press picks a row in the sheet.
  await press('order_history_title_all');
  await press('order_history_title_conjecture');
  // Waits, because the new title reaches the header through an effect.
  await screen.findByText('BTC/USDT');
  expect(setCurrentOrderPairType.mock.calls).toEqual([[1]]);
});
