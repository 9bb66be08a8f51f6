import type { Observable } from 'rxjs';
import type { AdapterContext } from './AdapterContext';
import type { ExchangeSymbol } from './exchangeSymbols';
import { notWritten } from './notWritten';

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

/** The service's own names; the query fills in what it knows of the pair. */
export interface GridBalanceCheck {
  base: string;
  quote: string;
  volume_reset?: number;
  per_volume?: FormFigure;
  check_price?: FormFigure;
  precision?: { amount: number; price: number };
  limits?: ExchangeSymbol['limit'];
  units?: { price_unit: number | string };
}

export interface GridBalanceNeed {
  enough: boolean;
  errMsg: string;
  needBase?: number;
  needQuote?: number;
  realNeedBase?: number;
  realNeedQuote?: number;
}

export interface IGBalanceNeed {
  code?: number | string;
  base_allocate: number;
  quote_allocate: number;
  invest: number;
  invest_allocate: number;
  price: number;
  ask1: number;
  bid1: number;
  errMsg?: string;
}

export const checkGridOrderCanCreate: (
  api: AdapterContext,
  grid: GridCheck,
) => Observable<unknown> = notWritten;
export const checkGridRequireBalance: (
  api: AdapterContext,
  grid: GridBalanceCheck,
) => Observable<GridBalanceNeed> = notWritten;
export const checkIGBalanceEnough: (
  api: AdapterContext,
  grid: object,
) => Observable<IGBalanceNeed> = notWritten;
