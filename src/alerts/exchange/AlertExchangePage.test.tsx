import { installHostServices } from '@kestrelvane/trade_lib/src/__fixtures__/hostServices';
import { act, render, screen, waitFor } from '@testing-library/react';
import { NativeModules } from 'react-native';
import { expect, it, vi } from 'vitest';
import { navigationRef } from '../../navigation/navigationRef';
import { App } from '../../start/App';
import './AlertExchangePage';

it('lists the exchanges although their list fails to load at first', async () => {
  vi.spyOn(NativeModules.NativeUtils, 'queryExchange')
    .mockRejectedValueOnce(new Error('offline'))
    .mockResolvedValue(['binance']);
  installHostServices();
  render(<App />);
  await waitFor(() => expect(navigationRef.isReady()).toBe(true));
  act(() => navigationRef.navigate('AlertExchange'));
  await screen.findByText('Binance');
});
