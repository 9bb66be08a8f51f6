import type { TradeAPIImpl } from '@kestrelvane/trade_lib';
import { act } from '@testing-library/react';
import { of } from 'rxjs';
import { expect, test, vi } from 'vitest';
import { renderInTheme } from '../../__fixtures__/renderInTheme';
import TradeConfig from '../card/TradeConfig';
import { gridBot } from '../gridKit/__fixtures__/gridBot';
import { type ListActions, useListActions } from './useListActions';

vi.mock('@react-navigation/native', () => ({ useNavigation: () => ({}) }));

const selected = {} as TradeAPIImpl;
const own = { tradeApi: {} as TradeAPIImpl, balances: () => of([]) };
const accountOf = vi.fn(() => own);
const onDeleted = () => {};

let actions: ListActions | undefined;
const List = () => {
  actions = useListActions({ tradeApi: selected, accountOf, onDeleted });
  return null;
};

test('a stopped bot is judged by the key that it belongs to', async () => {
  const restore = vi.spyOn(TradeConfig, 'restoreOrder').mockReturnValue(of(true));
  renderInTheme(<List />);
  const bot = gridBot('twap', {}, { key_id: 'other' });
  await act(async () => void actions?.recover(bot).subscribe());
  expect(accountOf).toHaveBeenCalledWith(bot);
  expect(restore.mock.calls[0]?.[1]).toBe(own.tradeApi);
  expect(restore.mock.calls[0]?.[2]).toBe(own.balances);
});
