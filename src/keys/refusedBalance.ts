import { isRecord } from '@kestrelvane/trade_lib';
import { LocalCache } from '../device/LocalCache';

/** The error codes for a key that the exchange doesn't know, or that has no permissions. */
const KEY_REFUSAL_CODES: readonly unknown[] = [-14, -18];

export const isKeyRefusal = (error: unknown): boolean =>
  isRecord(error) && KEY_REFUSAL_CODES.includes(error.code);

const cacheKeyOf = (userId: string, keyId: string) => `balance_refused_${userId}_${keyId}`;

/**
 * Whether the exchange refused the key when its balance was last requested. False if the device
 * can't read this: the key must still appear in the list.
 */
export const isBalanceRefused = async (userId: string, keyId: string): Promise<boolean> =>
  (await LocalCache.get(cacheKeyOf(userId, keyId)).catch(() => null)) !== null;

/** Stores whether the exchange refuses the key's balance. Returns false when that was known. */
export async function storeBalanceRefused(
  userId: string,
  keyId: string,
  isRefused: boolean,
): Promise<boolean> {
  if ((await isBalanceRefused(userId, keyId)) === isRefused) return false;
  LocalCache.set(cacheKeyOf(userId, keyId), isRefused ? {} : null);
  return true;
}
