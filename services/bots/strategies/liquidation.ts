import { MAINTENANCE_RATE } from '../../futures/account';
import type { BotLedger } from '../ledger';

/** A loan is liquidated when the bot's coins are worth less than this multiple of the debt. */
export const LIQUIDATION_BAR = 1.05;

export interface Exposure {
  readonly base: string;
  readonly quote: string;
  /**
   * The price movement that liquidates the grid. 1: a rise, because the grid owes base coins; -1: a
   * fall.
   */
  readonly direction: 1 | -1;
  readonly isFuture: boolean;
  readonly levels: readonly number[];
  /** The index of the level next to the price, which has no order. */
  readonly gap: number;
  /** The amount of each order, in base coins. */
  readonly volume: number;
}

/**
 * The price at which the coins of a grid no longer cover its debt. The grid trades at each level
 * that the price passes on the way. So the loop goes from level to level and updates the holdings,
 * until the liquidation price lies before the next level.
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
    const margin = isFuture ? Math.abs(coins) * MAINTENANCE_RATE : 0;
    const price = (owedMoney - money) / (coins - margin - owedCoins);
    const level = levels[index];
    const isPossible = price > 0 && Number.isFinite(price);
    const isBeforeLevel = level === undefined || (direction < 0 ? price >= level : price <= level);
    if (isPossible && isBeforeLevel) return price;
    if (level === undefined) return undefined;
    coins -= direction * volume;
    money += direction * volume * level;
  }
}
