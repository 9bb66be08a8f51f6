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

const readHeldAmounts = (amounts: HeldAmounts): BotTypeBalance => ({
  ig: amounts.ig || undefined,
  twap: amounts.twap || undefined,
  aip: amounts.aip || undefined,
  trailing_stop: amounts.trailing_stop || undefined,
  grid_classic: amounts.grid_classic || undefined,
  grid_pro: amounts.grid_pro || undefined,
  grid_V1: amounts.grid || undefined,
  grid_loan: amounts.loan_grid || undefined,
  grid_short: amounts.short_grid || undefined,
  grid_leverage: amounts.leverage_grid || undefined,
  grid: sumOfGrids(amounts),
  grid_leverage_short: amounts.short_leverage_grid || undefined,
  smart_trade: amounts.smart_trade || undefined,
  smart_rebalance: amounts.smart_rebalance || undefined,
});

/** The amounts that the user's bots hold, by type; also `undefined` when the request fails. */
export const getBotTypeBalance = (api: AdapterState): Observable<BotTypeBalance | undefined> =>
  fetchIfExchangeHasBots<HeldAmounts>(api, '/order/order_balance', {}).pipe(
    map((amounts) => amounts && readHeldAmounts(amounts)),
    catchError(() => of(undefined)),
  );
