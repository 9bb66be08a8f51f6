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

/** What the least investment of a grid depends on. */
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
  const condition = isNonZeroNumber(grid.triggerPrice) ? grid.triggerPrice : '';
  const question = {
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
  return tradeAPI.checkGridOrderCanCreate(question).pipe(
    map(({ min_base_investment, min_quote_investment }) => {
      const [minimum, decimals] =
        earnCoin === symbol.base
          ? [min_base_investment, symbol.amount]
          : [min_quote_investment, symbol.precision];
      return NumberCommonUtils.formatterDecimalToStr(minimum, decimals, SafeDecimal.ROUND_CEIL);
    }),
  );
}

function isCompleteGrid({ top, bottom, count, botType }: PlannedGrid, maxGrids?: number): boolean {
  const grids = new SafeDecimal(count);
  return (
    [top, bottom].every(isNonZeroNumber) &&
    new SafeDecimal(bottom).lessThan(top) &&
    grids.greaterThanOrEqualTo(2) &&
    grids.lessThanOrEqualTo(maxGridsOf(botType, maxGrids))
  );
}

/** "" while the grid is incomplete and until the service has answered. */
export function useMinInvestment(
  grid: PlannedGrid,
  market: string,
  tradeAPI: GridCheckQuery,
  /** Another value asks again. */
  refreshKey: unknown,
  enabled = true,
  maxGrids?: number,
): string {
  const { earnCoin, trend, top, bottom, count, gridType, triggerPrice, leverage, fee } = grid;
  const canAsk = enabled && earnCoin !== '' && isCompleteGrid(grid, maxGrids);
  // The minimum hardly moves with the price: a tick alone asks nothing.
  const latest = useLatest(grid);
  const inputs = [earnCoin, trend, top, bottom, count, gridType, triggerPrice, leverage, fee];
  const plan = [grid.symbol.symbol, ...inputs].join('|');
  // biome-ignore lint/correctness/useExhaustiveDependencies: another plan is asked about anew
  const ask = useMemo(
    () => (canAsk ? () => fetchMinInvestment(latest.current, market, tradeAPI) : undefined),
    [canAsk, plan, market, tradeAPI, latest],
  );
  // biome-ignore lint/correctness/useExhaustiveDependencies: another key makes it another question
  const question = useMemo(() => ask && (() => ask()), [ask, refreshKey]);
  const [minimum = ''] = useSteadyQuery(question, ask);
  return minimum;
}

/** The least that the service takes as the whole investment of a grid, in the earn coin. */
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
  const terms = { currentPrice, triggerPrice, leverage, fee };
  const grid = { botType, earnCoin, trend, symbol, ...range, ...terms };
  return requestWithRetry(() => fetchMinInvestment(grid, market, tradeAPI), { maxRetryCount: 3 });
};

/** The same while a form is shown. */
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
  const terms = { currentPrice, triggerPrice, leverage, fee };
  const grid = { botType, earnCoin, trend, symbol, ...range, ...terms };
  return useMinInvestment(grid, market, tradeAPI, refreshKey, enabled, maxGrids);
};
