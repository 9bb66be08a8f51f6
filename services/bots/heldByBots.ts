import { sumOf, tidy } from '../core/amounts';
import { rateOf } from '../prices';
import type { ServicesState } from '../state';
import { snapshotOf } from './botContext';
import { tradesFutures } from './kinds';
import { worth } from './ledger';

const runningBots = ({ bots }: ServicesState, keyId: string) =>
  bots.filter((bot) => bot.keyId === keyId && bot.stage !== 'ended');

export const isContract = (coin: string): boolean => coin.endsWith('SWAP');

/**
 * What the bots on a key's spot account hold and owe of each coin. A position in contracts counts
 * as the quote coins that it is worth.
 */
export function heldByBots(state: ServicesState, keyId: string) {
  const coins = new Map<string, { held: number; owed: number }>();
  for (const { type, quote, ledger } of runningBots(state, keyId)) {
    if (tradesFutures(type)) continue;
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
 * What the bots on a key's futures account are worth, in the coin of the account. None of them can
 * lose more than it was given.
 */
export const worthOfFuturesBots = (state: ServicesState, keyId: string, coin: string): number =>
  sumOf(
    runningBots(state, keyId).filter(({ type }) => tradesFutures(type)),
    ({ ledger }) => Math.max(0, worth(ledger, coin, snapshotOf(state))),
  );
