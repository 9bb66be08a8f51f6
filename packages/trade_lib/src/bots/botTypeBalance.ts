import { catchError, map, type Observable, of } from 'rxjs';
import type { AdapterState } from '../context/AdapterContext';
import { SafeDecimal } from '../numbers/SafeDecimal';
import { fetchIfExchangeHasBots } from './botRequests';

/** Amounts that the user's bots hold, by type; absent for none. */
export interface BotTypeBalance {
  ig?: string;
  twap?: string;
  aip?: string;
  trailing_stop?: string;
  grid_classic?: string;
  grid_pro?: string;
  /** The amount that old grids hold; `grid` is the sum of four grid types. */
  grid_V1?: string;
  grid_loan?: string;
  grid_short?: string;
  grid_leverage?: string;
  grid?: string;
  grid_leverage_short?: string;
  smart_trade?: string;
  smart_rebalance?: string;
}

/** The amounts that the user's bots hold, by the name that the service uses for the bot type. */
type HeldAmounts = Readonly<Record<string, string | undefined>>;

function sumOfGrids({ grid, grid_classic, grid_pro, grid_v3 }: HeldAmounts): string | undefined {
  const sum = SafeDecimal.sum(grid, grid_classic, grid_pro, grid_v3);
  return sum.isZero() ? undefined : sum.toFixed();
}

const readHeldAmounts = (held: HeldAmounts): BotTypeBalance => ({
  ig: held.ig || undefined,
  twap: held.twap || undefined,
  aip: held.aip || undefined,
  trailing_stop: held.trailing_stop || undefined,
  grid_classic: held.grid_classic || undefined,
  grid_pro: held.grid_pro || undefined,
  grid_V1: held.grid || undefined,
  grid_loan: held.loan_grid || undefined,
  grid_short: held.short_grid || undefined,
  grid_leverage: held.leverage_grid || undefined,
  grid: sumOfGrids(held),
  grid_leverage_short: held.short_leverage_grid || undefined,
  smart_trade: held.smart_trade || undefined,
  smart_rebalance: held.smart_rebalance || undefined,
});

/** The amounts that the user's bots hold, by type; also `undefined` when the request fails. */
export const getBotTypeBalance = (api: AdapterState): Observable<BotTypeBalance | undefined> =>
  fetchIfExchangeHasBots<HeldAmounts>(api, '/order/order_balance', {}).pipe(
    map((held) => held && readHeldAmounts(held)),
    catchError(() => of(undefined)),
  );
