/*
 * Stores raw values under the name that readStoredBalance reads, and checks which rows survive and
 * when the whole balance is rejected.
 */
import { expect, it } from 'vitest';
import { LocalStorage } from '../device/LocalStorage';
import { readStoredBalance } from './storedBalance';

const row = { currency: 'BTC', available: 2, balance: 3 };

it.each([
  [
    { trade: [row, null, { ...row, available: null }], swap: [] },
    { trade: [row], swap: [] },
  ],
  [{ swap: [row] }, undefined],
  [[], undefined],
])('drops the invalid parts of the stored balance %j', async (stored, read) => {
  // Gives each case an entry of its own.
  const keyId = JSON.stringify(stored);
  LocalStorage.setObject(`full_balance_${keyId}`, stored);
  expect(await readStoredBalance(keyId)).toEqual(read);
});
