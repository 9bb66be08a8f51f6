import { of, throwError } from 'rxjs';
import { afterEach, expect, it, vi } from 'vitest';
import { queryPricesAt } from './pricesAt';
import { TodayInitPriceProvider } from './TodayInitPriceProvider';

vi.mock('./pricesAt', () => ({ queryPricesAt: vi.fn() }));

afterEach(() => void vi.useRealTimers());

it('fetches the midnight prices once their service has recovered from a long outage', async () => {
  vi.useFakeTimers();
  vi.mocked(queryPricesAt).mockImplementation(() => throwError(() => new Error('offline')));
  const provider = new TodayInitPriceProvider('binance');
  provider.addCurrencies(['BTC']);
  await vi.advanceTimersByTimeAsync(60_000);
  vi.mocked(queryPricesAt).mockImplementation(() => of(new Map([['BTC', 90_000]])));
  await vi.advanceTimersByTimeAsync(10_000);
  expect(provider.getPriceMap().get('BTC')).toBe(90_000);
});
