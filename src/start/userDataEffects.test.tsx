import { renderHook } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { Provider } from 'react-redux';
import { expect, it, vi } from 'vitest';
import { Config } from '../device/Config';
import { getStore } from '../store/dispatch';
import { settle, startApp } from './__fixtures__/phone';
import { useFavoriteSymbolListUpdateEffect, useKeyInfoListUpdateEffect } from './userDataEffects';

it('asks for keys and favourites until a long journey without a connection ends', async () => {
  const access = { use: 'access', token: 't', expireAt: Date.now() / 1000 + 1e7 };
  await Config.setString('account_token', JSON.stringify({ access, refresh: access }));
  await Config.setString('account_info_new', '{"userId":"u1"}');
  let isOffline = true;
  const readState = startApp((path) => {
    if (isOffline) throw new Error('no connection');
    if (path.endsWith('/key/get_all')) {
      return { code: 0, data: [{ exchange: 'okex', key_id: 'a', alias: '' }] };
    }
    if (path.endsWith('/collect/list')) {
      return { code: 0, data: [{ exchange: 'okex', base: 'BTC', quote: 'USDT' }] };
    }
    throw { code: -7 };
  });
  await settle();

  vi.useFakeTimers();
  const wrapper = ({ children }: PropsWithChildren) => (
    <Provider store={getStore()}>{children}</Provider>
  );
  renderHook(
    () => {
      useKeyInfoListUpdateEffect();
      useFavoriteSymbolListUpdateEffect();
    },
    { wrapper },
  );
  await vi.advanceTimersByTimeAsync(600_000);
  expect(readState().keyInfoList.keyInfos).toEqual([]);

  isOffline = false;
  await vi.advanceTimersByTimeAsync(11_000);
  vi.useRealTimers();
  await vi.waitFor(() => expect(readState().keyInfoList.keyInfos).toHaveLength(1));
  expect(readState().favoriteSymbolList.favoriteSymbols).toHaveLength(1);
});
