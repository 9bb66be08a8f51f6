/*
 * Checks that the hook finds a key by its id and asks for a provider with that key's exchange and
 * id.
 */
import { renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { ExchangeDataProvider } from '../markets/ExchangeDataProvider';
import { InApp } from '../start/__fixtures__/InApp';
import { AppState } from '../start/AppState';
import { keyOf } from '../trade/__fixtures__/selection';
import { useDataProviderByKeyId } from './useDataProvider';

it('uses the key of the bot, not another key of the user', () => {
  // The wanted key comes second, so taking the first of the list would fail.
  const data = { userId: '1', keyInfos: [keyOf('kucoin'), keyOf('okex')] };
  AppState.store.dispatch({ type: 'TYPE_KEY_INFO_LIST_UPDATE', data });
  const provider = {} as ExchangeDataProvider;
  const create = vi.spyOn(ExchangeDataProvider, 'getExchangeDataProviderNew');
  create.mockReturnValue(provider);
  const { result } = renderHook(() => useDataProviderByKeyId('key-okex'), { wrapper: InApp });
  expect(result.current).toBe(provider);
  // Compares all calls, so creating a second provider would fail too.
  expect(create.mock.calls).toEqual([['okex', 'key-okex']]);
});
