import { balancesWith } from '../coinBalances';
import { openFuturesAccount } from '../futures/account';
import type { ServicesState, VaultKey } from '../state';

interface NewVaultKey {
  readonly userId: string;
  readonly exchange: string;
  readonly balances: Readonly<Record<string, number>>;
  readonly alias?: string;
  readonly apiKey?: string | undefined;
}

/**
 * Creates an API key that the user needn't import, for the demo, new users and tests. Its id, key
 * text and secret are derived from user and exchange.
 */
export const newVaultKey = ({
  userId,
  exchange,
  balances,
  alias = '',
  apiKey = `${userId}-${exchange}`,
}: NewVaultKey): VaultKey => ({
  id: `key-${userId}-${exchange}`,
  userId,
  exchange,
  alias,
  apiKey,
  secret: `secret-of-${userId}-${exchange}`,
  balances: balancesWith(balances),
});

/** Adds an API key, with a futures account that holds 1000 USDT. */
export function addVaultKey(state: ServicesState, key: VaultKey): void {
  state.keys.push(key);
  state.futures.set(key.id, openFuturesAccount(1000));
}
