import type { BotLedger } from '../ledger';

/** A loan is liquidated when the assets are worth less than this multiple of the debt. */
export const LIQUIDATION_BAR = 1.05;

/** The maintenance margin rate of a futures position. */
const MAINTENANCE = 0.005;

export interface Exposure {
  readonly base: string;
  readonly quote: string;
  /** The price move that liquidates it: 1 for a rise, where it owes base coins, -1 for a fall. */
  readonly direction: 1 | -1;
  readonly isFuture: boolean;
  readonly levels: readonly number[];
  /** The level without an order, and what each of the others trades. */
  readonly gap: number;
  readonly volume: number;
}

/**
 * The price at which the holdings of a grid no longer cover what it owes. On its way there the
 * price passes levels, where the grid goes on trading: so each stretch between two levels is looked
 * at with the holdings that the grid will have there.
 */
export function liquidationPrice(
  { held, owed }: Pick<BotLedger, 'held' | 'owed'>,
  { base, quote, direction, isFuture, levels, gap, volume }: Exposure,
): number | undefined {
  const owedCoins = owed(base) * LIQUIDATION_BAR;
  const owedMoney = owed(quote) * LIQUIDATION_BAR;
  let coins = held(base);
  let money = held(quote);
  for (let index = gap + direction; ; index += direction) {
    const backing = isFuture ? Math.abs(coins) * MAINTENANCE : 0;
    const price = (owedMoney - money) / (coins - backing - owedCoins);
    const next = levels[index];
    const isBefore = next === undefined || (direction < 0 ? price >= next : price <= next);
    if (price > 0 && Number.isFinite(price) && isBefore) return price;
    if (next === undefined) return undefined;
    coins -= direction * volume;
    money += direction * volume * next;
  }
}
