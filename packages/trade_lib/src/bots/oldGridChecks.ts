import { concatMap, map, type Observable } from 'rxjs';
import { isRecord } from '../checks/fromOutside';
import type { AdapterContext } from '../context/AdapterContext';
import type { ExchangeOrderSide } from '../enums/tradeEnums';
import { isEmpty } from '../errors/isEmpty';
import { isRefusal } from '../errors/refusal';
import { catchRefusal } from '../http/catchRefusal';
import { hosts, postAnswer } from '../http/serviceCalls';
import { findPair, loadedSymbols } from '../market/symbolQueries';
import type { OptionalFigure } from '../orders/CreateOrderRequest';
import type { WireNumber } from '../orders/wire/wireValues';
import type { ExchangeSymbol } from '../pairs/exchangeSymbols';
import { _getValidMinAmount } from '../pairs/minOrderAmount';

/**
 * An old grid before it is created, in the service's own names. The checks write into this very
 * record what the exchange says of the pair.
 */
export interface OldGridCheck {
  market: string;
  base: string;
  quote: string;
  top: OptionalFigure;
  bottom: OptionalFigure;
  row_cnt: OptionalFigure;
  /** What the user has of both coins. */
  got_base_amount: OptionalFigure;
  got_quote_amount: OptionalFigure;
  balance_percent?: OptionalFigure;
  per_volume?: OptionalFigure;
  /** 1: an empty volume is filled in with the smallest at `check_price`. */
  volume_reset?: number;
  check_price?: OptionalFigure;
  precision?: number | { amount: number; price: number };
  limits?: ExchangeSymbol['limit'];
  units?: { price_unit: number | string };
}

export interface GridBalanceNeed {
  enough: boolean;
  errMsg: string;
  needBase?: WireNumber;
  needQuote?: WireNumber;
  realNeedBase?: WireNumber;
  realNeedQuote?: WireNumber;
}

export interface IGBalanceNeed {
  code?: number | string;
  base_allocate: WireNumber;
  quote_allocate: WireNumber;
  invest: WireNumber;
  invest_allocate: WireNumber;
  price: WireNumber;
  ask1: WireNumber;
  bid1: WireNumber;
  invest_min?: WireNumber;
  /** What the bot buys or sells first, in base coins, to have both sides of its grid. */
  balance_order?: { side: ExchangeOrderSide; amount: WireNumber };
  errMsg?: string;
}

interface Needs {
  need_base?: WireNumber;
  need_quote?: WireNumber;
  real_need_base?: WireNumber;
  real_need_quote?: WireNumber;
}

interface Refusal<Data> {
  code?: number | string;
  message?: string;
  data?: Data | null;
}

/** Refusals describe in their data what would be needed. */
const readRefusal = <Data>(failure: unknown): Refusal<Data> =>
  isRecord(failure) ? failure : { message: String(failure) };

const precisionOf = ({ amount, precision }: ExchangeSymbol) => ({ amount, price: precision });

/** Writes the pair's rules into the record, once the pairs are loaded. */
const fillPairRules = (
  api: AdapterContext,
  grid: OldGridCheck,
): Observable<ExchangeSymbol | undefined> =>
  loadedSymbols(api).pipe(
    map((symbols) => {
      const symbol = findPair(symbols, grid.base, grid.quote);
      if (symbol) {
        grid.precision = precisionOf(symbol);
        grid.limits = symbol.limit;
      }
      return symbol;
    }),
  );

/** Whether the user has enough for an old grid, and what it needs. */
export function checkGridRequireBalance(
  api: AdapterContext,
  grid: OldGridCheck,
): Observable<GridBalanceNeed> {
  return fillPairRules(api, grid).pipe(
    concatMap((symbol) => {
      if (symbol && grid.volume_reset === 1 && !grid.per_volume && grid.check_price) {
        grid.per_volume = _getValidMinAmount(symbol, grid.check_price);
      }
      if (symbol?.priceUnit) grid.units = { price_unit: symbol.priceUnit };
      return postAnswer<Needs>(`${hosts().TRADE_HOST}/order/check_grid_balance_enough`, grid);
    }),
    map(({ code, data }) =>
      code === 0
        ? { enough: true, errMsg: '', ...readNeeds(data ?? {}) }
        : { enough: false, errMsg: '', ...nothingNeeded },
    ),
    catchRefusal((failure) => {
      const { message = '', data } = readRefusal<Needs>(failure);
      return { enough: false, errMsg: message, ...readNeeds(data ?? {}) };
    }),
  );
}

const nothingNeeded = { needBase: 0, needQuote: 0, realNeedBase: 0, realNeedQuote: 0 };

const readNeeds = (needs: Needs) => ({
  needBase: needs.need_base,
  needQuote: needs.need_quote,
  realNeedBase: needs.real_need_base,
  realNeedQuote: needs.real_need_quote,
});

/** The volume of one grid when the user gives a share of the balance; -1 when it refuses. */
export const requireGridPervolume = (
  api: AdapterContext,
  grid: OldGridCheck,
): Observable<number | string> =>
  fillPairRules(api, grid).pipe(
    concatMap(() =>
      postAnswer<{ per_volume: number | string }>(
        `${hosts().TRADE_HOST}/order/get_per_vol_by_use_percent`,
        grid,
      ),
    ),
    map(({ code, data }) => (code === 0 && data ? data.per_volume : -1)),
    catchRefusal(() => -1),
  );

const nothingAllocated = {
  base_allocate: 0,
  quote_allocate: 0,
  invest: 0,
  invest_allocate: 0,
  price: 0,
  ask1: 0,
  bid1: 0,
};

/** How an infinity grid would split its investment, and what is missing. */
export const checkIGBalanceEnough = (
  api: AdapterContext,
  grid: object,
): Observable<IGBalanceNeed> =>
  loadedSymbols(api).pipe(
    concatMap(() =>
      postAnswer<IGBalanceNeed>(
        `${hosts().TRADE_HOST}/order/check_strategy_ig_balance_enough_v2`,
        grid,
      ),
    ),
    map((answer) =>
      answer.code === 0 && answer.data
        ? answer.data
        : { code: 'FAILED', ...nothingAllocated, errMsg: JSON.stringify(answer) },
    ),
    catchRefusal((failure) => {
      const { code, message, data } = readRefusal<IGBalanceNeed>(failure);
      // Other failures have data too, but it tells of the connection.
      const isTold = isRefusal(failure) && data && !isEmpty(data);
      return isTold ? data : { code, ...nothingAllocated, errMsg: message };
    }),
  );
