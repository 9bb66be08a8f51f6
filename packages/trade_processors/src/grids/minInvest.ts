/*
 * Finds the smallest amount that can be invested in a grid by asking the service and rounding its
 * answer up. The single request and the React hooks all end in the same fetch function, so they
 * send the same fields and round alike. The hooks first check locally that the grid is complete,
 * then keep one request function for as long as the grid's content stays the same. The two
 * positional exports only gather their arguments into a grid object and pass it on.
 */
import {
  type ExchangeSymbol,
  type FormFigure,
  type GRID_TREND,
  type GRID_TYPE,
  type GridProParam,
  isNonZeroNumber,
  NumberCommonUtils,
  requestWithRetry,
  SafeDecimal,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { useMemo } from 'react';
import { map, type Observable } from 'rxjs';
import { useLatest } from '../shared/useLatest';
import { useSteadyQuery } from '../shared/useSteadyQuery';
import { maxGridsOf } from './gridChecks';
import { getConditionDirection } from './startPrice';
import type { UserParams } from './UserParams';

type GridCheckQuery = Pick<TradeAPIImpl, 'checkGridOrderCanCreate'>;

/** The values on which the minimum investment of a grid depends. */
interface PlannedGrid
  extends Pick<
    UserParams,
    | 'botType'
    | 'earnCoin'
    | 'trend'
    | 'top'
    | 'bottom'
    | 'count'
    | 'gridType'
    | 'symbol'
    | 'currentPrice'
    | 'triggerPrice'
  > {
  leverage?: string;
  fee: FormFigure;
}

function fetchMinInvestment(
  grid: PlannedGrid,
  market: string,
  tradeAPI: GridCheckQuery,
): Observable<string> {
  const { earnCoin, symbol, currentPrice } = grid;
  // A trigger price that is empty or zero is sent as "". The direction below is derived from this
  // same value, so the two condition fields can't contradict each other.
  const condition = isNonZeroNumber(grid.triggerPrice) ? grid.triggerPrice : '';
  // The investments and both stops are sent empty, because the answer is read only for its
  // minimums, which the hook needs before the user has entered an amount.
  const check = {
    kv_order_type: grid.botType,
    symbol,
    base_total_investment: '',
    quote_total_investment: '',
    market,
    top: grid.top,
    bottom: grid.bottom,
    row: grid.count,
    earn_coin: earnCoin,
    trend: grid.trend,
    grid_type: grid.gridType,
    loss_stop: '',
    profit_stop: '',
    open_price: currentPrice,
    condition,
    condition_direction: getConditionDirection(condition, currentPrice),
    leverage: grid.leverage,
    fee_rate: grid.fee,
  };
  return tradeAPI.checkGridOrderCanCreate(check).pipe(
    map(({ min_base_investment, min_quote_investment }) => {
      // The minimum and its decimals must be chosen together: base coins are counted with the
      // amount decimals and quote coins with the price decimals. An `earnCoin` other than the base
      // coin is treated as the quote coin.
      const [minimum, decimals] =
        earnCoin === symbol.base
          ? [min_base_investment, symbol.amount]
          : [min_quote_investment, symbol.precision];
      // Rounding up keeps the result from falling below the service's minimum: with 2 decimals,
      // 12.341 becomes "12.35", while "12.34" would be too little.
      return NumberCommonUtils.formatterDecimalToStr(minimum, decimals, SafeDecimal.ROUND_CEIL);
    }),
  );
}

/**
 * Both prices must be non-zero, the bottom strictly below the top, and the count between 2 and the
 * bot's maximum, both included. The form holds texts, so the comparisons go through decimals: as
 * texts, "9000" would come after "10000".
 */
function isCompleteGrid({ top, bottom, count, botType }: PlannedGrid, maxGrids?: number): boolean {
  const grids = new SafeDecimal(count);
  return (
    [top, bottom].every(isNonZeroNumber) &&
    new SafeDecimal(bottom).lessThan(top) &&
    grids.greaterThanOrEqualTo(2) &&
    grids.lessThanOrEqualTo(maxGridsOf(botType, maxGrids))
  );
}

interface MinInvestmentOptions {
  market: string;
  tradeAPI: GridCheckQuery;
  refreshKey?: unknown;
  enabled?: boolean;
  maxGrids?: number;
}

/** The minimum investment of a grid; "" while the grid is incomplete or the minimum is loading. */
export function useMinInvestment(
  grid: PlannedGrid,
  { market, tradeAPI, refreshKey, enabled = true, maxGrids }: MinInvestmentOptions,
): string {
  const { earnCoin, trend, top, bottom, count, gridType, triggerPrice, leverage, fee } = grid;
  const canFetch = enabled && earnCoin !== '' && isCompleteGrid(grid, maxGrids);
  // The minimum hardly changes with the price, so a new price alone sends no request.
  const latestGrid = useLatest(grid);
  const inputs = [earnCoin, trend, top, bottom, count, gridType, triggerPrice, leverage, fee];
  // `useMinInvest` builds a new grid object in each render, so the object itself would be a
  // useless dependency. The joined text changes only when one of its values does. The fetch then
  // reads `latestGrid` when it runs, which gives it the current price of that moment.
  const gridKey = [grid.symbol.symbol, ...inputs].join('|');
  // biome-ignore lint/correctness/useExhaustiveDependencies: another grid needs another request
  const fetchMinimum = useMemo(
    () => (canFetch ? () => fetchMinInvestment(latestGrid.current, market, tradeAPI) : undefined),
    [canFetch, gridKey, market, tradeAPI, latestGrid],
  );
  const [minimum = ''] = useSteadyQuery(fetchMinimum, { refreshKey });
  return minimum;
}

/**
 * Fetches the minimum investment of a grid. It is an amount of `earnCoin`, the coin that the user
 * invests.
 */
export const checkMinInvest = (
  botType: GridProParam['type'],
  earnCoin: string,
  trend: GRID_TREND,
  top: string,
  bottom: string,
  count: string,
  gridType: GRID_TYPE,
  symbol: ExchangeSymbol,
  market: string,
  tradeAPI: GridCheckQuery,
  currentPrice: string,
  triggerPrice: string,
  leverage: string | undefined,
  fee: FormFigure,
): Observable<string> => {
  const range = { top, bottom, count, gridType };
  const prices = { currentPrice, triggerPrice };
  const grid = { botType, earnCoin, trend, symbol, ...range, ...prices, leverage, fee };
  // A function is passed so that each attempt can start a request of its own. `isCompleteGrid`
  // isn't applied on this path; the grid is sent as the caller gives it.
  return requestWithRetry(() => fetchMinInvestment(grid, market, tradeAPI), { maxRetryCount: 3 });
};

/**
 * The minimum investment of the grid in a form; "" until it is known. It is an amount of
 * `earnCoin`, the coin that the user invests.
 */
export const useMinInvest = (
  botType: GridProParam['type'],
  trend: GRID_TREND,
  earnCoin: string,
  gridType: GRID_TYPE,
  top: string,
  bottom: string,
  count: string,
  symbol: ExchangeSymbol,
  market: string,
  tradeAPI: GridCheckQuery,
  currentPrice: string,
  triggerPrice: string,
  leverage: string | undefined,
  fee: FormFigure,
  refreshKey?: unknown,
  enabled?: boolean,
  maxGrids?: number,
): string => {
  const range = { top, bottom, count, gridType };
  const prices = { currentPrice, triggerPrice };
  const grid = { botType, earnCoin, trend, symbol, ...range, ...prices, leverage, fee };
  // An omitted `enabled` arrives as undefined, for which the default in `useMinInvestment` sets
  // true.
  return useMinInvestment(grid, { market, tradeAPI, refreshKey, enabled, maxGrids });
};
