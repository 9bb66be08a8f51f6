/*
 * Checks which key is selected for trading when the user has two keys of the pair's exchange. Each
 * case puts an account, keys and a current selection into the store, calls the hook's function and
 * reads the arguments of the mocked selection call.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { updateTradeSelectedInfo } from '../../keys/tradeSelection';
import { InApp } from '../../start/__fixtures__/InApp';
import { startApp } from '../../start/__fixtures__/phone';
import {
  TYPE_ACCOUNT_INIT,
  TYPE_KEY_INFO_LIST_UPDATE,
  TYPE_TRADE_SELECTED_DATA_UPDATE,
} from '../../store/actionTypes';
import { dispatch } from '../../store/dispatch';
import { keyOf, selectionOf } from '../../trade/__fixtures__/selection';
import { useTradeEntry } from './useTradeEntry';

vi.mock('../../keys/tradeSelection', () => ({ updateTradeSelectedInfo: vi.fn() }));
vi.mock('@react-navigation/native', async (original) => ({
  ...(await original<object>()),
  useNavigation: () => ({ navigate: () => {} }),
}));

/**
 * Both keys belong to the same exchange, so the `key_id` alone tells them apart.
 */
const first = { ...keyOf('binance'), key_id: 'first' };
const second = { ...keyOf('binance'), key_id: 'second' };

// In the first case, taking the first key of the list would fail, because `second` is selected. In
// the second case the selected key is of another exchange, so the list's order decides.
it.each([
  [
    'keeps the selected key of the exchange',
    { ...selectionOf('binance'), keyInfo: second },
    second,
  ],
  ['selects the first key when another exchange is selected', selectionOf('kucoin'), first],
])('%s', (_, tradeSelectedInfo, key) => {
  startApp();
  dispatch(TYPE_ACCOUNT_INIT, { userId: '7' });
  dispatch(TYPE_KEY_INFO_LIST_UPDATE, { userId: '7', keyInfos: [first, second, keyOf('kucoin')] });
  dispatch(TYPE_TRADE_SELECTED_DATA_UPDATE, { tradeSelectedInfo });
  const pair = { exchange: 'binance', base: 'ETH', quote: 'USDT' };
  const { result } = renderHook(() => useTradeEntry(pair), { wrapper: InApp });
  act(() => result.current('Manual'));
  expect(updateTradeSelectedInfo).toHaveBeenLastCalledWith(
    expect.anything(),
    expect.objectContaining({ keyId: key.key_id, base: 'ETH', anyQuote: true }),
  );
});
