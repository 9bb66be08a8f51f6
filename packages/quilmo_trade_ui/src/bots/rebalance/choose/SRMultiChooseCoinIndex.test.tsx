/*
 * Tests the order and filtering of the preset indices by rendering the list inside a navigation
 * container and a sheet stack. The service reply and the bottom sheet are mocked, so the sort type
 * is changed through the page's own controls.
 */
import { getTradeDependencyInstance } from '@kestrelvane/trade_lib';
import { NavigationContainer } from '@react-navigation/native';
import { act, screen } from '@testing-library/react';
import { of } from 'rxjs';
import { expect, test, vi } from 'vitest';
import { press } from '../../../__fixtures__/formHands';
import { renderInTheme } from '../../../__fixtures__/renderInTheme';
import { StackBottomSheet } from '../../../kit/sheets/StackBottomSheet';
import { SRMultiChooseCoinIndex } from './SRMultiChooseCoinIndex';

vi.mock(
  '../../../kit/sheets/BottomSheet',
  () => import('../../../kit/sheets/__fixtures__/BottomSheet'),
);

const portfolio = [{ base: 'BTC', percent: 1 }];
/**
 * Payments leads by order count, 9 to 5, and Platforms by its 180-day change, 0.3 to 0.1, so the
 * two sort types give opposite orders. Damaged, with 7 orders, would come second if its null
 * portfolio didn't exclude it.
 */
const list = [
  { index_id: 1, title: 'Payments', portfolio, order_count: 9, change_180d: 0.1, create_time: 1 },
  { index_id: 2, title: 'Platforms', portfolio, order_count: 5, change_180d: 0.3, create_time: 2 },
  { index_id: 3, title: 'Damaged', portfolio: null, order_count: 7 },
];
vi.mock('@kestrelvane/trade_lib', async (importOriginal) => ({
  ...(await importOriginal<object>()),
  // Reads `list` only when called. Vitest hoists `vi.mock` above the constants, so reading it
  // directly in the factory could fail.
  getV2AsUser: () => of([{ title: 'Indices', list }, null]),
}));

test('sorts the preset indices as chosen, and leaves out those that the service sends damaged', async () => {
  vi.spyOn(getTradeDependencyInstance(), 'getRunTimeHost').mockReturnValue({} as never);
  renderInTheme(
    <StackBottomSheet>
      <NavigationContainer>
        <SRMultiChooseCoinIndex />
      </NavigationContainer>
    </StackBottomSheet>,
  );
  // Lets pending promises and state updates settle before the first look at the list.
  await act(async () => {});
  // Matches the beginnings of all three titles, so a damaged index would show up in the
  // comparison.
  const titles = () => screen.getAllByText(/^(Pay|Plat|Dam)/).map(({ textContent }) => textContent);
  expect(titles()).toEqual(['Payments', 'Platforms']);
  await press('SRM_index_filter_trending');
  await press('SRM_index_filter_profit');
  expect(titles()).toEqual(['Platforms', 'Payments']);
  // `getByText` throws unless exactly one element matches, so this also checks the label of the
  // chosen sort type.
  screen.getByText('SRM_index_filter_profit');
});
