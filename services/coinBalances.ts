/*
 * Keeps the free and frozen coins of an account. An order's coins go from free to used with
 * `freeze`, then either return with `unfreeze` or leave with `spendFrozen`. Every change of an
 * amount passes through `change`, which rounds both sums.
 */
import { tidy } from './core/amounts';
import { refuse } from './core/reply';

/** The coins of an exchange account; `used` amounts are frozen for open orders. */
export type Balances = Map<string, { free: number; used: number }>;

const INSUFFICIENT = -20;

export const balancesWith = (amounts: Readonly<Record<string, number>>): Balances =>
  new Map(Object.entries(amounts).map(([coin, free]) => [coin, { free, used: 0 }]));

export const freeOf = (balances: Balances, coin: string): number => balances.get(coin)?.free ?? 0;

function change(balances: Balances, coin: string, free: number, used: number): void {
  const before = balances.get(coin) ?? { free: 0, used: 0 };
  balances.set(coin, { free: tidy(before.free + free), used: tidy(before.used + used) });
}

function expectFree(balances: Balances, coin: string, amount: number): void {
  const free = freeOf(balances, coin);
  // Rounding forgives binary errors: with 0.3 free, a need of 0.1 + 0.2 leaves about -5.5e-17,
  // which becomes 0 and passes.
  if (tidy(free - amount) < 0) {
    refuse(INSUFFICIENT, `account balance insufficient: ${amount} ${coin} needed, ${free} free`);
  }
}

export const deposit = (balances: Balances, coin: string, amount: number): void =>
  change(balances, coin, amount, 0);

/** Takes coins from an account. Refuses the request when less than `amount` is free. */
export function withdraw(balances: Balances, coin: string, amount: number): void {
  expectFree(balances, coin, amount);
  change(balances, coin, -amount, 0);
}

export function freeze(balances: Balances, coin: string, amount: number): void {
  expectFree(balances, coin, amount);
  change(balances, coin, -amount, amount);
}

/**
 * Nothing checks `used` here or in `spendFrozen`: callers must not pass more than they froze, or
 * it turns negative.
 */
export const unfreeze = (balances: Balances, coin: string, amount: number): void =>
  change(balances, coin, amount, -amount);

export const spendFrozen = (balances: Balances, coin: string, amount: number): void =>
  change(balances, coin, 0, -amount);
