/*
 * Keeps the balances of an exchange account, where each change adds signed amounts to a coin's
 * free and used parts. Freezing 3 of 10 free coins leaves 7 free and 3 used; after that, `thaw`
 * restores 10 and 0, while `spendFrozen` leaves 7 and 0. Only `withdraw` and `freeze` check the
 * free amount first, so callers of the others must pass amounts that fit.
 */
import { tidy } from './core/amounts';
import { refuse } from './core/reply';

/** What an exchange account holds of each coin; `used` is held back by open orders. */
export type Purse = Map<string, { free: number; used: number }>;

const INSUFFICIENT = -20;

export const purseWith = (amounts: Readonly<Record<string, number>>): Purse =>
  new Map(Object.entries(amounts).map(([coin, free]) => [coin, { free, used: 0 }]));

export const freeOf = (purse: Purse, coin: string): number => purse.get(coin)?.free ?? 0;

function change(purse: Purse, coin: string, free: number, used: number): void {
  const held = purse.get(coin) ?? { free: 0, used: 0 };
  purse.set(coin, { free: tidy(held.free + free), used: tidy(held.used + used) });
}

function expectFree(purse: Purse, coin: string, amount: number): void {
  const free = freeOf(purse, coin);
  // Uses the same tidied difference that `change` stores afterwards, so the check and the new
  // balance agree. Taking exactly everything is allowed.
  if (tidy(free - amount) < 0) {
    refuse(INSUFFICIENT, `account balance insufficient: ${amount} ${coin} needed, ${free} free`);
  }
}

export const pay = (purse: Purse, coin: string, amount: number): void =>
  change(purse, coin, amount, 0);

/** Refuses the call when there is too little. */
export function withdraw(purse: Purse, coin: string, amount: number): void {
  expectFree(purse, coin, amount);
  change(purse, coin, -amount, 0);
}

export function freeze(purse: Purse, coin: string, amount: number): void {
  expectFree(purse, coin, amount);
  change(purse, coin, -amount, amount);
}

export const thaw = (purse: Purse, coin: string, amount: number): void =>
  change(purse, coin, amount, -amount);

export const spendFrozen = (purse: Purse, coin: string, amount: number): void =>
  change(purse, coin, 0, -amount);
