/*
 * Asks the trade service whether a grid could be created with the figures entered so far. The
 * form's record is translated into the service's field names, with the coins, decimals and limits
 * taken from the pair, and the data of the answer is passed on. A verdict against the grid is a
 * normal value whose `result` is false, so callers have to look at `result` and not only handle
 * errors.
 */
import { map, type Observable } from 'rxjs';
import { dataOf, fetchByPost, hosts } from '../http/serviceCalls';
import type { OptionalFigure } from '../orders/CreateOrderRequest';
import type { ExchangeSymbol } from '../pairs/exchangeSymbols';

/** The parameters of a new grid, which the service checks while the user fills in the form. */
export interface GridCheck {
  kv_order_type: string;
  symbol: ExchangeSymbol;
  market: string;
  base_total_investment?: OptionalFigure;
  quote_total_investment?: OptionalFigure;
  top?: OptionalFigure;
  bottom?: OptionalFigure;
  row?: OptionalFigure;
  earn_coin?: string;
  trend?: string;
  grid_type?: string;
  loss_stop?: OptionalFigure;
  profit_stop?: OptionalFigure;
  leverage?: OptionalFigure;
  per_volume?: OptionalFigure;
  open_price?: OptionalFigure;
  condition?: OptionalFigure;
  condition_direction?: OptionalFigure;
  fee_rate?: OptionalFigure;
}

export interface GridCheckResult {
  result: boolean;
  /** The id of the message that explains why `result` is false. */
  reason?: string | null;
  min_base_investment?: OptionalFigure;
  /**
   * With leverage this includes the borrowed money: a minimum of 300 at leverage 3 means 100 of
   * the user's own.
   */
  min_quote_investment?: OptionalFigure;
}

export function checkGridOrderCanCreate(grid: GridCheck): Observable<GridCheckResult> {
  const { symbol } = grid;
  // `||` sends null for an empty string and for the number 0, so a cleared field counts as not
  // set. `top`, `bottom` and `row` are passed on as they are. In `precision`, the symbol's own
  // `precision` is the one for prices.
  const body = {
    kv_order_type: grid.kv_order_type,
    base: symbol.base,
    quote: symbol.quote,
    exchange: grid.market,
    base_total_investment: grid.base_total_investment || null,
    quote_total_investment: grid.quote_total_investment || null,
    top: grid.top,
    bottom: grid.bottom,
    row: grid.row,
    earn_coin: grid.earn_coin,
    trend: grid.trend,
    grid_type: grid.grid_type,
    loss_stop: grid.loss_stop || null,
    profit_stop: grid.profit_stop || null,
    precision: { amount: symbol.amount, price: symbol.precision },
    limits: symbol.limit,
    leverage: grid.leverage || null,
    per_volume: grid.per_volume || null,
    open_price: grid.open_price || null,
    condition: grid.condition || null,
    condition_direction: grid.condition_direction || null,
    fee_rate: grid.fee_rate || null,
  };
  const url = `${hosts().TRADE_HOST}/order/grid_pro/verify_order`;
  return fetchByPost<GridCheckResult>(url, body).pipe(map(dataOf));
}
