import { concatMap, map, type Observable } from 'rxjs';
import { isRecord } from '../checks/fromOutside';
import type { WireNumber } from '../checks/wireValues';
import type { AdapterContext } from '../context/AdapterContext';
import type { ExchangeOrderSide } from '../enums/tradeEnums';
import { isEmpty } from '../errors/isEmpty';
import { isRefusal } from '../errors/refusal';
import { catchRefusal } from '../http/catchRefusal';
import { fetchByPost, hosts } from '../http/serviceCalls';
import { findPair, loadedSymbols } from '../market/symbolQueries';
import type { OptionalFigure } from '../orders/CreateOrderRequest';
import type { ExchangeSymbol } from '../pairs/exchangeSymbols';
import { _getValidMinAmount } from '../pairs/minOrderAmount';

/**
 * The parameters of an old grid that is checked before it is created, with the service's field
 * names. The checks write the limits and decimals of the pair into this record.
 */
export interface OldGridCheck {
  market: string;
  base: string;
  quote: string;
  top: OptionalFigure;
  bottom: OptionalFigure;
  row_cnt: OptionalFigure;
  /** How much the user has of the grid's two coins. */
  got_base_amount: OptionalFigure;
  got_quote_amount: OptionalFigure;
  balance_percent?: OptionalFigure;
  per_volume?: OptionalFigure;
  /**
   * Set to 1 to let the service fill an empty `per_volume` with the smallest volume that the
   * exchange allows at `check_price`.
   */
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
  /**
   * The first order of an infinity grid, which buys or sells coins until the bot has enough of
   * both. The amount is in base coins.
   */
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

/** Reads the error of a rejected check, whose data contains the amounts that would be needed. */
const readRefusal = <Data>(failure: unknown): Refusal<Data> =>
  isRecord(failure) ? failure : { message: String(failure) };

const precisionOf = ({ amount, precision }: ExchangeSymbol) => ({ amount, price: precision });

/** Loads the pairs and writes the limits and decimals of the grid's pair into the record. */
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
      return fetchByPost<Needs>(`${hosts().TRADE_HOST}/order/check_grid_balance_enough`, grid);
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

/**
 * The amount that each order of a grid trades when the user invests a percentage of the balance; -1
 * when the service rejects the request.
 */
export const requireGridPervolume = (
  api: AdapterContext,
  grid: OldGridCheck,
): Observable<number | string> =>
  fillPairRules(api, grid).pipe(
    concatMap(() =>
      fetchByPost<{ per_volume: number | string }>(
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
      fetchByPost<IGBalanceNeed>(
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
      // Only the data of a refusal contains amounts: the data of other failures describes the
      // connection.
      const hasBalanceNeed = isRefusal(failure) && data && !isEmpty(data);
      return hasBalanceNeed ? data : { code, ...nothingAllocated, errMsg: message };
    }),
  );
