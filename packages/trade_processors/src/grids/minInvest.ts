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
import { useQuery } from '../shared/useQuery';
import { mostGridsOf } from './gridChecks';
import { getConditionDirection } from './startPrice';

type GridCheckQuery = Pick<TradeAPIImpl, 'checkGridOrderCanCreate'>;

type MinInvestQuestion = [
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
];

function askMinInvest(
  ...[
    botType,
    earnCoin,
    trend,
    top,
    bottom,
    count,
    gridType,
    symbol,
    market,
    tradeAPI,
    currentPrice,
    triggerPrice,
    leverage,
    fee,
  ]: MinInvestQuestion
): Observable<string> {
  const condition = isNonZeroNumber(triggerPrice) ? triggerPrice : '';
  const grid = {
    kv_order_type: botType,
    symbol,
    base_total_investment: '',
    quote_total_investment: '',
    market,
    top,
    bottom,
    row: count,
    earn_coin: earnCoin,
    trend,
    grid_type: gridType,
    loss_stop: '',
    profit_stop: '',
    open_price: currentPrice,
    condition,
    condition_direction: getConditionDirection(condition, currentPrice),
    leverage,
    fee_rate: fee,
  };
  return tradeAPI.checkGridOrderCanCreate(grid).pipe(
    map(({ min_base_investment, min_quote_investment }) => {
      const [minimum, decimals] =
        earnCoin === symbol.base
          ? [min_base_investment, symbol.amount]
          : [min_quote_investment, symbol.precision];
      return NumberCommonUtils.formatterDecimalToStr(minimum, decimals, SafeDecimal.ROUND_CEIL);
    }),
  );
}

/** The least that the service takes as the whole investment of a grid, in the earn coin. */
export const checkMinInvest = (...question: MinInvestQuestion): Observable<string> =>
  requestWithRetry(() => askMinInvest(...question), { maxRetryCount: 3 });

type MinInvestInputs = [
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
  /** Another value asks again. */
  refreshKey?: unknown,
  enabled?: boolean,
  maxGrids?: number,
];

/** "" while the grid is incomplete and until the service has answered. */
export function useMinInvest(
  ...[
    botType,
    trend,
    earnCoin,
    gridType,
    top,
    bottom,
    count,
    symbol,
    market,
    tradeAPI,
    currentPrice,
    triggerPrice,
    leverage,
    fee,
    refreshKey,
    enabled = true,
    maxGrids,
  ]: MinInvestInputs
): string {
  const grids = new SafeDecimal(count);
  const isGrid =
    [top, bottom].every(isNonZeroNumber) &&
    new SafeDecimal(bottom).lessThan(top) &&
    grids.greaterThanOrEqualTo(2) &&
    grids.lessThanOrEqualTo(mostGridsOf(botType, maxGrids));
  const canAsk = enabled && earnCoin !== '' && isGrid;

  // The minimum hardly moves with the price: a tick alone asks nothing.
  const latest = useLatest({ symbol, currentPrice });
  // biome-ignore lint/correctness/useExhaustiveDependencies: another name or key asks again
  const question = useMemo(
    () =>
      canAsk
        ? () =>
            askMinInvest(
              botType,
              earnCoin,
              trend,
              top,
              bottom,
              count,
              gridType,
              latest.current.symbol,
              market,
              tradeAPI,
              latest.current.currentPrice,
              triggerPrice,
              leverage,
              fee,
            )
        : undefined,
    [
      canAsk,
      botType,
      earnCoin,
      trend,
      top,
      bottom,
      count,
      gridType,
      symbol.symbol,
      market,
      tradeAPI,
      triggerPrice,
      leverage,
      fee,
      refreshKey,
      latest,
    ],
  );
  const [minimum = ''] = useQuery(question);
  return minimum;
}
