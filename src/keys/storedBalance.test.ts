import { expect, it } from 'vitest';
import { LocalStorage } from '../device/LocalStorage';
import { readStoredBalance } from './storedBalance';

const row = { currency: 'BTC', available: 2, balance: 3 };

it.each([
  [{ trade: [row], swap: [] }, true],
  [{ trade: [row, null], swap: [] }, false],
  [{ trade: [], swap: [{ ...row, balance: null }] }, false],
  [{ swap: [row] }, false],
  [[], false],
])('takes %j for a balance: %s', async (stored, isTaken) => {
  const keyId = JSON.stringify(stored);
  LocalStorage.setObject(`full_balance_${keyId}`, stored);
  expect(await readStoredBalance(keyId)).toEqual(isTaken ? stored : undefined);
});
