/*
 * Gives bots the same `Account` interface over two kinds of money: the spot balances of an API
 * key, and its futures wallet. Neither account keeps a copy. Each call looks up the key's data in
 * the shared state, so a bot sees changes that others have made since.
 */
import { deposit, freeOf, withdraw } from '../coinBalances';
import { tidy } from '../core/amounts';
import { refusalCode, refuse } from '../core/reply';
import { availableBalance, changePosition, expectMargin, futuresOf } from '../futures/account';
import { symbolPrice } from '../markets/prices';
import type { ServicesState } from '../state';
import type { Account } from './strategy';

/**
 * Returns the spot account of an API key, for a bot. Coins that the bot returns after the key was
 * deleted are lost.
 */
export function spotAccount(state: ServicesState, keyId: string): Account {
  // The fallback map is new at each call, so a deposit into it doesn't show up in a later `free`.
  const balances = () => state.keys.find(({ id }) => id === keyId)?.balances ?? new Map();
  return {
    free: (coin) => freeOf(balances(), coin),
    withdraw: (coin, amount) => withdraw(balances(), coin, amount),
    deposit: (coin, amount) => deposit(balances(), coin, amount),
  };
}

export function futuresAccount(state: ServicesState, keyId: string): Account {
  const priceOf = symbolPrice(state.prices);
  const account = () => futuresOf(state, { id: keyId });
  return {
    free: (coin) => (coin === account().coin ? availableBalance(account(), priceOf) : 0),
    withdraw(coin, amount) {
      if (coin !== account().coin) refuse(refusalCode.malformed, `${coin} is no margin coin`);
      // This runs before the wallet changes, so a refusal leaves the wallet as it was.
      expectMargin(account(), amount, priceOf);
      account().wallet = tidy(account().wallet - amount);
    },
    // Another coin than the margin coin is ignored here without an error, while `withdraw` refuses
    // it.
    deposit(coin, amount) {
      if (coin === account().coin) account().wallet = tidy(account().wallet + amount);
    },
    takeOver: (symbol, amount, price) => void changePosition(account(), symbol, amount, price),
  };
}
