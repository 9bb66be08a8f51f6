import { renderHook, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { startApp } from '../../start/__fixtures__/phone';
import { useCoinCapData, useCoinCapTotal } from './coinCapData';

vi.mock('../../navigation/usePageActive', () => ({ usePageActive: () => true }));

it('leaves out a damaged coin, and knows nevertheless that there are more', async () => {
  const coins = Array.from({ length: 29 }, (_, index) => ({ symbol: `C${index}`, name: 'Coin' }));
  startApp((path) => (path.endsWith('_list') ? { code: 0, data: [null, ...coins] } : {}));
  const list = renderHook(() => useCoinCapData(0));
  await waitFor(() => expect(list.result.current.coinCapItems).toEqual(coins));
  expect(list.result.current.hasMore).toBe(true);
  list.unmount();

  startApp();
  const restartedList = renderHook(() => useCoinCapData(0));
  await waitFor(() => expect(restartedList.result.current.coinCapItems).toEqual(coins));
});

it('keeps the last value of the market when the service answers without one', async () => {
  const total = { cap_total: 5 };
  let data: object | null = total;
  startApp(() => ({ code: 0, data }));
  const { result, rerender } = renderHook(useCoinCapTotal, { initialProps: 0 });
  await waitFor(() => expect(result.current).toEqual(total));
  data = {};
  rerender(1);
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(result.current).toEqual(total);
});
