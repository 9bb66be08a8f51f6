import { sumOf, tidy } from '../core/amounts';
import { isContract, rateOf } from '../markets/prices';
import type { ServicesState } from '../state';
import { snapshotOf } from './botContext';
import { usesFuturesAccount } from './botTypes';
import { worth } from './ledger';

const runningBots = ({ bots }: ServicesState, keyId: string) =>
  bots.filter((bot) => bot.keyId === keyId && bot.stage !== 'ended');

/**
 * How much of each coin the bots on a key's spot account hold and owe. A contract counts as an
 * amount of its quote coin with the same value.
 */
export function heldByBots(state: ServicesState, keyId: string) {
  const coins = new Map<string, { held: number; owed: number }>();
  for (const { type, quote, ledger } of runningBots(state, keyId)) {
    if (usesFuturesAccount(type)) continue;
    for (const [coin, amount] of ledger.holdings) {
      const [counted, rate] = isContract(coin)
        ? [quote, rateOf(state.prices, coin, quote)]
        : [coin, 1];
      const { held, owed } = coins.get(counted) ?? { held: 0, owed: 0 };
      coins.set(counted, {
        held: tidy(held + amount * rate),
        owed: tidy(owed + ledger.owed(coin)),
      });
    }
  }
  return coins;
}

/**
 * The value of the bots on a key's futures account, in the coin of the account. It is never
 * negative: a bot can't lose more than its investment.
 */
export const worthOfFuturesBots = (state: ServicesState, keyId: string, coin: string): number =>
  sumOf(
    runningBots(state, keyId).filter(({ type }) => usesFuturesAccount(type)),
    ({ ledger }) => Math.max(0, worth(ledger, coin, snapshotOf(state))),
  );
