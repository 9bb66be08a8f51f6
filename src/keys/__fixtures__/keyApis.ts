import type { TradeAPIImpl } from '@kestrelvane/trade_lib';
import { vi } from 'vitest';
import { ExchangeDataProvider } from '../../markets/ExchangeDataProvider';
import type { KeyInfo } from '../../store/AppStoreState';

type KeyApi = Partial<Record<keyof TradeAPIImpl, unknown>>;

/** Replaces the trade API of each API key. `apiOf` returns the functions that the test needs. */
export const mockKeyApis = (apiOf: (key: Pick<KeyInfo, 'exchange' | 'key_id'>) => KeyApi) =>
  vi
    .spyOn(ExchangeDataProvider, 'getExchangeDataProviderByKeyInfo')
    .mockImplementation((key) => ({ api: apiOf(key) }) as unknown as ExchangeDataProvider);
