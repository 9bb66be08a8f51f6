/*
 * Keeps the last balance of each key on the device, to be shown until the exchange answers. Stored
 * data is checked again when read, because its shape is not certain.
 */
import {
  type BalanceItem,
  type FullBalance,
  isNumber,
  isRecordWith,
  isText,
} from '@kestrelvane/trade_lib';
import { LocalCache } from '../../device/LocalCache';

const cacheKeyOf = (keyId: string) => `full_balance_${keyId}`;

const isRow = isRecordWith<BalanceItem>({
  currency: isText,
  available: isNumber,
  balance: isNumber,
});

const isBalance = isRecordWith<FullBalance>({ trade: Array.isArray, swap: Array.isArray });

/** The key's last fetched balance, without invalid rows; undefined when none is stored. */
export async function readStoredBalance(keyId: string): Promise<FullBalance | undefined> {
  // A failed read counts as nothing stored: null does not pass `isBalance`.
  const stored = await LocalCache.get(cacheKeyOf(keyId)).catch(() => null);
  if (!isBalance(stored)) return undefined;
  // Filters single rows, so one invalid row does not cost the others.
  return { ...stored, trade: stored.trade.filter(isRow), swap: stored.swap.filter(isRow) };
}

export const storeBalance = (keyId: string, balance: FullBalance): void =>
  LocalCache.set(cacheKeyOf(keyId), balance);
