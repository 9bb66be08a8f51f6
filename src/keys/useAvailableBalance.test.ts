/*
 * Checks the hook against a fake exchange API. Its full-balance call answers from `holdings`, so a
 * test changes what the exchange reports by writing to that map, while the futures call has one
 * fixed answer.
 */
import { EventEmitterKey } from '@kestrelvane/quilmo_trade_ui';
import { act, renderHook, waitFor } from '@testing-library/react';
import { DeviceEventEmitter } from 'react-native';
import { of } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { ExchangeDataProvider } from '../markets/ExchangeDataProvider';
import { startApp } from '../start/__fixtures__/phone';
import { selectionOf } from '../trade/__fixtures__/selection';
import { useAvailableBalance } from './useAvailableBalance';

// The hook polls only while the page is active, so it has to be active here without any
// navigation.
vi.mock('../navigation/usePageActive', () => ({ usePageActive: () => true }));

/** The USDT balance of each exchange key, by key id. */
const holdings = new Map<string, number>();

beforeEach(() => {
  startApp();
  holdings.clear();
  vi.spyOn(ExchangeDataProvider, 'getExchangeDataProviderByKeyInfo').mockImplementation(
    ({ key_id }) =>
      ({
        api: {
          // Looks up the amount at each call, not when the provider is created, so that a later
          // fetch sees a changed holding.
          fetchFullBalanceObservable: () => {
            const usdt = holdings.get(key_id);
            return of({ trade: [{ currency: 'USDT', available: usdt, balance: usdt }], swap: [] });
          },
          // Only the alias says "USDT" here: a lookup by `currency` alone would miss these coins.
          fetchFutureSymbolBalance: () =>
            of([{ currency: 'USDT.SWAP', currencyAlias: 'USDT', available: 40, balance: 50 }]),
        },
      }) as unknown as ExchangeDataProvider,
  );
});

/** A selection of KuCoin's BTC/USDT market with this key. */
const selectKey = (keyId: string) => {
  // Exchange and pair stay the same and only the key id differs, so balances filed by exchange and
  // pair would get mixed up.
  const selection = selectionOf('kucoin');
  return { ...selection, keyInfo: { ...selection.keyInfo, key_id: keyId } };
};

it('shows the balance of the selected key, not of another one of the same exchange', async () => {
  holdings.set('first', 10).set('second', 20);
  const { result, rerender } = renderHook((keyId) => useAvailableBalance(selectKey(keyId)), {
    initialProps: 'first',
  });
  await waitFor(() => expect(result.current?.quoteAvailable).toBe(10));
  rerender('second');
  // Checked right after the switch: the first key's 10 must be gone even before the second key has
  // answered.
  expect(result.current?.quoteAvailable).not.toBe(10);
  await waitFor(() => expect(result.current?.quoteAvailable).toBe(20));
});

it('fetches the balance again as soon as an order was created', async () => {
  holdings.set('third', 30);
  const { result } = renderHook(() => useAvailableBalance(selectKey('third')));
  await waitFor(() => expect(result.current?.quoteAvailable).toBe(30));
  holdings.set('third', 5);
  act(() => void DeviceEventEmitter.emit(EventEmitterKey.tradeOrderOperation));
  // The new balance must arrive within 2 seconds. Without the event for a created order, it would
  // only come with the next poll, after 5 seconds.
  await waitFor(() => expect(result.current?.quoteAvailable).toBe(5), { timeout: 2000 });
});

// The suffix is on the base, on neither coin, or on the quote. Each spelling must lead to the 40
// that are available, not to the balance of 50.
it.each(['BTC.SWAP/USDT', 'BTC/USDT', 'BTC/USDT.SWAP'])(
  'finds the balance for %s of a Bitget key, whose coins have names like "USDT.SWAP"',
  async (pair) => {
    const selection = selectionOf('bitget', pair);
    const { result } = renderHook(() => useAvailableBalance(selection));
    await waitFor(() =>
      expect(result.current).toMatchObject({ quoteAvailable: 40, usdtAvailable: 40 }),
    );
  },
);
