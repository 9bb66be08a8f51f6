/*
 * Checks when a failed balance request leads to a new fetch of the list of keys. Failures pass
 * through `checkKey`, which looks the key up in the store, so the list must be dispatched first.
 */
import { markLostAnswer, markRefusal } from '@kestrelvane/trade_lib/src/errors/refusal';
import { NEVER, throwError } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { startApp } from '../../start/__fixtures__/phone';
import { TYPE_KEY_INFO_LIST_UPDATE } from '../../store/actionTypes';
import { dispatch } from '../../store/dispatch';
import { keyOf } from '../../trade/__fixtures__/selection';
import { syncKeyInfoListFromServer } from '../keyInfoList';
import { checkKey } from './fetchBalance';

// Replaces only the fetch; it stays pending, so no notice follows.
vi.mock('../keyInfoList', async (importOriginal) => ({
  ...(await importOriginal<object>()),
  syncKeyInfoListFromServer: vi.fn(() => NEVER),
}));

it('fetches the list of keys once when a key is refused, and never for an expired key', () => {
  startApp();
  const keyInfos = [
    { ...keyOf('okex'), key_id: 'expired', isExpired: true },
    { ...keyOf('okex'), key_id: 'valid' },
  ];
  dispatch(TYPE_KEY_INFO_LIST_UPDATE, { userId: 'u1', keyInfos });
  const failBalance = (keyId: string, failure: unknown) =>
    throwError(() => failure)
      .pipe(checkKey(keyId))
      .subscribe({ error: () => {} });
  const refusal = markRefusal({ code: -40101 });
  failBalance('expired', refusal);
  // A lost answer is no refusal, and returns before a check time is recorded, so the refusal below
  // still counts as the first.
  failBalance('valid', markLostAnswer({ code: 'ECONNABORTED' }));
  expect(syncKeyInfoListFromServer).not.toHaveBeenCalled();
  failBalance('valid', refusal);
  // Falls within the pause of 600,000 ms after the first check.
  failBalance('valid', refusal);
  expect(syncKeyInfoListFromServer).toHaveBeenCalledExactlyOnceWith('u1');
});
