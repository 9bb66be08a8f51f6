/*
 * Asks the trade service to verify a grid before it is created. The form's fields are copied into
 * a request body as soon as the function is called, but the host is looked up and the request sent
 * only on subscription. The service's answer is passed on as it comes.
 */
import { defer, type Observable } from 'rxjs';
import { post } from '../http/plainRequests';
import type { ExchangeSymbol } from './exchangeSymbols';
import { hosts } from './serviceCalls';

type FormFigure = number | string | null;

/** A grid of the newer family before it is created. */
export interface GridCheck {
  kv_order_type: string;
  symbol: ExchangeSymbol;
  market: string;
  base_total_investment?: FormFigure;
  quote_total_investment?: FormFigure;
  top?: FormFigure;
  bottom?: FormFigure;
  row?: FormFigure;
  earn_coin?: string;
  trend?: string;
  grid_type?: string;
  loss_stop?: FormFigure;
  profit_stop?: FormFigure;
  leverage?: FormFigure;
  per_volume?: FormFigure;
  open_price?: FormFigure;
  condition?: FormFigure;
  condition_direction?: FormFigure;
  fee_rate?: FormFigure;
}

/** Fails with the service's reason when the grid may not be created. */
export function checkGridOrderCanCreate(grid: GridCheck): Observable<unknown> {
  const { symbol } = grid;
  // `|| null` sends null for undefined, empty text and also the number 0, so a numeric leverage of
  // 0 goes out as null, while the text '0' is kept. `top`, `bottom` and `row` have no such step
  // and keep a 0. In `precision`, the price part comes from `symbol.precision` and the amount part
  // from `symbol.amount`.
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
  // `defer` makes each subscription post again with the current host, and turns an exception from
  // `hosts()` into an error of the Observable.
  return defer(() => post(`${hosts().TRADE_HOST}/order/grid_pro/verify_order`, body));
}
