/*
 * Checks that the exchange page gets over a failed first query: the native call rejects once and
 * then returns one exchange, whose display name must appear without any action by the user.
 */
import { installHostServices } from '@kestrelvane/trade_lib/src/__fixtures__/hostServices';
import { screen } from '@testing-library/react';
import { NativeModules } from 'react-native';
import { it, vi } from 'vitest';
import { openPage } from '../../start/__fixtures__/openPage';
import './AlertExchangePage';

it('lists the exchanges although their list fails to load at first', async () => {
  vi.spyOn(NativeModules.NativeUtils, 'queryExchange')
    .mockRejectedValueOnce(new Error('offline'))
    .mockResolvedValue(['binance']);
  installHostServices();
  await openPage('AlertExchange');
  await screen.findByText('Binance');
});
