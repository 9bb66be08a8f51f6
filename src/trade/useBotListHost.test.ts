/*
 * Checks that the account which the hook hands out for a bot uses the bot's own key, even when the
 * hook itself was given another key of the same exchange. The test stores two keys, renders the
 * hook with the provider of the first, asks for the account of a bot with the second, and compares
 * the key behind each part of that account.
 */
import { BalanceProvider } from '@kestrelvane/asset_lib';
import { botOf } from '@kestrelvane/quilmo_trade_ui/src/bots/__fixtures__/bots';
import { renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { ExchangeDataProvider } from '../markets/ExchangeDataProvider';
import { InApp } from '../start/__fixtures__/InApp';
import { startApp } from '../start/__fixtures__/phone';
import { TYPE_KEY_INFO_LIST_UPDATE } from '../store/actionTypes';
import { dispatch } from '../store/dispatch';
import { keyOf } from './__fixtures__/selection';
import { useBotListHost } from './useBotListHost';

// The rest of the module stays real; only useNavigation is replaced, because no screen surrounds
// the hook here.
vi.mock('@react-navigation/native', async (original) => ({
  ...(await original<object>()),
  useNavigation: () => ({}),
}));

it('gives a bot in a list the accounts of its own key, not of the first one of its exchange', () => {
  startApp();
  // Both entries differ only in key_id, so a lookup by exchange alone could not tell them apart.
  const keyInfos = ['first', 'second'].map((key_id) => ({ ...keyOf('binance'), key_id }));
  dispatch(TYPE_KEY_INFO_LIST_UPDATE, { userId: 'u', keyInfos });
  const selected = ExchangeDataProvider.getExchangeDataProviderNew('binance', 'first');
  const queryBalance = vi.spyOn(BalanceProvider.instance, 'queryTradeBalance');
  const watchBalance = vi.spyOn(BalanceProvider.instance, 'getTradeBalanceObservable');

  const { result } = renderHook(() => useBotListHost(selected), { wrapper: InApp });
  const bot = botOf('grid_v3', {}, { exchange: 'binance', key_id: 'second' });
  const account = result.current.accountOf(bot);
  account.queryBalances();
  account.balances();
  // The two balance calls don't return their key, so it is read from the first argument that the
  // spies recorded.
  const keys = [
    account.tradeApi.getInnerApiKeyInfo(),
    account.futureApi.apiKey,
    queryBalance.mock.lastCall?.[0],
    watchBalance.mock.lastCall?.[0],
  ];
  expect(keys.map((key) => key?.cloudKeyId)).toEqual(['second', 'second', 'second', 'second']);
});
