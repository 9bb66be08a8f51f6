/*
 * Checks the pause between two refreshes by calling refreshKeys at chosen moments and counting how
 * often the mocked sync was called.
 */
import { of, throwError } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { startApp } from '../start/__fixtures__/phone';
import { TYPE_ACCOUNT_INIT } from '../store/actionTypes';
import { dispatch } from '../store/dispatch';
import { syncKeyInfoListFromServer } from './keyInfoList';
import { refreshKeys } from './refreshKeys';

vi.mock('./keyInfoList', async (importOriginal) => ({
  ...(await importOriginal<object>()),
  syncKeyInfoListFromServer: vi.fn(),
}));

it('fetches the keys at most once a minute, but again at once after a failure', () => {
  startApp();
  dispatch(TYPE_ACCOUNT_INIT, { userId: 'u1' });
  vi.useFakeTimers();
  const sync = vi.mocked(syncKeyInfoListFromServer);
  sync.mockReturnValueOnce(throwError(() => 'offline')).mockReturnValue(of([]));
  const countAfter = (seconds: number) => {
    vi.advanceTimersByTime(seconds * 1000);
    refreshKeys();
    return sync.mock.calls.length;
  };
  // The calls come at 0, 1, 31, 60 and 61 seconds. The first fails and clears the pause; the
  // second succeeds, so the next fetch waits until 61.
  expect([0, 1, 30, 29, 1].map(countAfter)).toEqual([1, 2, 2, 2, 3]);
});
