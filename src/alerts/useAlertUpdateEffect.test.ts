/*
 * Runs the move of old alerts through three starts of the app: one that loses its connection after
 * the first alert, one that resumes, and one that has nothing left to do. The `created` array
 * plays the current push service, and the phone's storage carries the finished mark from one start
 * to the next.
 */
import { act, renderHook } from '@testing-library/react';
import { defer, of } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { InApp } from '../start/__fixtures__/InApp';
import { stored } from '../start/__fixtures__/phone';
import { AppState } from '../start/AppState';
import { AlertDirection, type AlertRequest, AlertService, type PriceAlert } from './alertService';
import { useAlertUpdateEffect } from './useAlertUpdateEffect';

it('moves each alert of the former push service once, also when the connection fails meanwhile', async () => {
  const alertAt = (price: string): AlertRequest => ({
    ...{ exchange: 'binance', base: 'BTC', quote: 'USDT' },
    ...{ price, direction: AlertDirection.up },
  });
  const oldAlerts = [alertAt('70000'), alertAt('80000')];
  const created: AlertRequest[] = [];
  let isOffline = true;
  vi.spyOn(AlertService, 'getOldAlerts').mockReturnValue(of(oldAlerts));
  vi.spyOn(AlertService, 'getAlerts').mockImplementation(() => of([...created] as PriceAlert[]));
  vi.spyOn(AlertService, 'setAlert').mockImplementation((alert) =>
    defer(async () => {
      if (isOffline && created.length > 0) throw new Error('no connection');
      created.push(alert);
    }),
  );
  AppState.store.dispatch({ type: 'type_account_init', data: { userId: '1' } });
  // A mark left in the storage would end the check before it asks for the old alerts.
  await stored.clear();
  vi.useFakeTimers();
  const startApp = async () => {
    const { unmount } = renderHook(useAlertUpdateEffect, { wrapper: InApp });
    await act(() => vi.advanceTimersByTimeAsync(60_000));
    unmount();
  };

  await startApp();
  expect(created).toEqual([alertAt('70000')]);
  isOffline = false;
  await startApp();
  expect(created).toEqual(oldAlerts);
  // With the service's list emptied, another move would create both alerts again, so an empty
  // result proves that the stored mark stopped it.
  created.length = 0;
  await startApp();
  expect(created).toEqual([]);
});
