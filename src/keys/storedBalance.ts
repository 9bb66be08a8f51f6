import type { BalanceItem, FullBalance } from '@kestrelvane/trade_lib';
import { LocalCache } from '../device/LocalCache';
import { isRecord } from '../device/storedValue';

const cacheKeyOf = (keyId: string) => `full_balance_${keyId}`;

const isRow = (value: unknown): value is BalanceItem =>
  isRecord(value) &&
  typeof value.currency === 'string' &&
  typeof value.available === 'number' &&
  typeof value.balance === 'number';

const isBalance = (value: unknown): value is FullBalance =>
  isRecord(value) &&
  [value.trade, value.swap].every((rows) => Array.isArray(rows) && rows.every(isRow));

/** What the key held when it was last asked; absent when the device has kept nothing readable. */
export async function readStoredBalance(keyId: string): Promise<FullBalance | undefined> {
  const stored = await LocalCache.get(cacheKeyOf(keyId)).catch(() => null);
  return isBalance(stored) ? stored : undefined;
}

export const storeBalance = (keyId: string, balance: FullBalance): void =>
  LocalCache.set(cacheKeyOf(keyId), balance);
