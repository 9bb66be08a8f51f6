/*
 * Keeps the last known balance of each key on the device and checks its shape when reading it
 * back, since stored data can't be relied on to match the type.
 */
import type { FullBalance } from '@kestrelvane/trade_lib';
import { LocalCache } from '../device/LocalCache';
import { isRecord } from '../device/storedValue';

const cacheKeyOf = (keyId: string) => `full_balance_${keyId}`;

const isRow = (value: unknown): boolean =>
  isRecord(value) &&
  typeof value.currency === 'string' &&
  typeof value.available === 'number' &&
  typeof value.balance === 'number';

const isBalance = (value: unknown): value is FullBalance =>
  isRecord(value) && Array.isArray(value.trade) && Array.isArray(value.swap);

/** What the key held when it was last asked, as far as that can be read. */
export async function readStoredBalance(keyId: string): Promise<FullBalance | undefined> {
  const stored = await LocalCache.get(cacheKeyOf(keyId)).catch(() => null);
  if (!isBalance(stored)) return undefined;
  // Drops single bad rows instead of the whole balance; a row whose available is null goes, its
  // neighbours stay.
  return { ...stored, trade: stored.trade.filter(isRow), swap: stored.swap.filter(isRow) };
}

export const storeBalance = (keyId: string, balance: FullBalance): void =>
  LocalCache.set(cacheKeyOf(keyId), balance);
