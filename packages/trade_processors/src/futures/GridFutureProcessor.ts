/*
 * Prepares a leveraged futures grid for its form and turns the result into an order request.
 * useUserParams combines the form's inputs with the fee, the leverages, the funding rate and the
 * margin calculator, and derives the investment limits and an estimated liquidation price. Its
 * result is the input of getCreateOrderRequest, which throws a message at the first check that
 * fails. Amounts such as invest, minInvest and totalAvailable include the leverage, while the
 * request carries only the margin.
 */
import {
  GRID_TREND,
  type GridProParam,
  NumberCommonUtils,
  SafeDecimal,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import { useMemo } from 'react';
import type { GridQueries } from '../grids/GridQueries';
import { checkCommonParamsByLocal, checkRequiredParamsEmpty } from '../grids/gridChecks';
import {
  checkLeveragedStopLoss,
  type LeveragedFormInputs,
  type LeveragedUserParams,
  readLeveragedForm,
} from '../grids/leveragedForm';
import { useMinInvestment } from '../grids/minInvest';
import { useProfitPerGrid } from '../grids/profitPerGrid';
import { startPriceOf } from '../grids/startPrice';
import { usePriceLadder } from '../grids/usePriceLadder';
import { emptyFields } from '../shared/emptyFields';
import { investStateOf } from '../shared/investStateOf';
import { TextAndSliderSyncTool } from '../textAndSlider/TextAndSliderSyncTool';
import { checkPriceRange } from './futurePriceRange';
import { useFee, useFundingRateText, useSymbolLeverageConfig } from './futureTerms';
import { useMarginCalculator } from './marginCalculators';

const { formatterDecimalToStr } = NumberCommonUtils;

type FutureGridQueries = GridQueries &
  Pick<
    TradeAPIImpl,
    | 'market'
    | 'requestSwapFee'
    | 'queryLeverageSupportedConfig'
    | 'queryFutureFundingRate'
    | 'requestBinanceLeverageConfigures'
  >;

/**
 * The values that the form of a futures grid shows and sends. `invest` is the value of the whole
 * position, with its leverage.
 */
export interface FutureGridUserParams extends LeveragedUserParams {
  /** Whether the whole balance backs the position, not only its own margin. */
  isFullPosition: boolean;
  leverageRate: number;
  /** The lowest and the highest leverage that is offered for the pair; absent while unknown. */
  minLeverage?: number;
  maxLeverage?: number;
  debtCoin: string;
  debtPrecision: number;
  earnAvailable: string;
  debtAvailable: string;
  /** `earnInvest` is the margin, `debtInvest` the amount that leverage adds to it. */
  earnInvest: string;
  debtInvest: string;
  /** The funding rate as a percent text. */
  debt_rate: string;
  /**
   * Both limits come from the margin calculator. While they are absent, getCreateOrderRequest
   * skips the matching checks.
   */
  exchangeLeverageMaxRate?: number;
  exchangeLeverageMaxPosition?: number;
}

/**
 * The minimum investment, rounded up so that the margin (the investment without its leverage) needs
 * no further rounding.
 */
function minInvestOf(rawMinimum: string, leverage: number, decimals: number): string {
  // Without a leverage there is nothing to divide by. An empty raw minimum stays empty and doesn't
  // become a number.
  if (!leverage) return '0';
  if (!rawMinimum) return '';
  const ceil = (value: SafeDecimal) => value.toDecimalPlaces(decimals, SafeDecimal.ROUND_CEIL);
  // A raw minimum of 100 at leverage 3 with 2 decimals gives a margin of 33.34 and a result of
  // 100.02. The outer rounding matters for a fractional leverage, whose product can have more
  // decimals.
  return ceil(ceil(SafeDecimal.div(rawMinimum, leverage)).mul(leverage)).toFixed();
}

function splitInvest(invest: string, leverage: number, decimals: number) {
  if (!invest) return { earnInvest: '', debtInvest: '' };
  const earnInvest = formatterDecimalToStr(SafeDecimal.div(invest, leverage), decimals);
  // Subtracts the rounded margin, so that both parts add up to the investment: 100.02 at leverage
  // 3 gives 33.34 and 66.68.
  const debtInvest = formatterDecimalToStr(SafeDecimal.sub(invest, earnInvest), decimals);
  return { earnInvest, debtInvest };
}

function useUserParams(...inputs: LeveragedFormInputs<FutureGridQueries>): FutureGridUserParams {
  const { form, investment, market, tradeAPI, refreshKey } = readLeveragedForm(...inputs);
  const { top, bottom, count, gridType, trend, symbol, leverageRate } = form;
  const { quote, precision } = symbol;
  const [fee, calculateFee] = useFee(tradeAPI);
  const leverages = useSymbolLeverageConfig(tradeAPI, symbol)?.leverage_ratios;
  const debtRate = useFundingRateText(tradeAPI, symbol, market);
  const profitPerGrid = useProfitPerGrid(gridType, top, bottom, count, fee);
  // Uses calculateFee, which is "0" while the displayed fee is still empty, so the minimum doesn't
  // have to wait for the fee.
  const planned = { ...form, earnCoin: quote, fee: calculateFee, leverage: String(leverageRate) };
  const rawMinimum = useMinInvestment(planned, { market, tradeAPI, refreshKey });
  const minInvest = minInvestOf(rawMinimum, leverageRate, precision);

  const earnAvailable = formatterDecimalToStr(form.quoteAvailable, precision);
  // Leverage L adds L − 1 times the margin: a balance of 100 at leverage 3 gives a debt of 200 and
  // a total of 300. At leverage 1 the debt is 0.
  const debt = SafeDecimal.sub(leverageRate, 1).mul(earnAvailable);
  const debtAvailable = formatterDecimalToStr(debt, precision);
  const totalAvailable = SafeDecimal.add(earnAvailable, debtAvailable).toFixed();
  // Measures against the total with leverage, so invest is the value of the position and must be
  // split before the margin is sent.
  const [invest, investPercent] = TextAndSliderSyncTool.useGridInvestAndInvestPercent(
    investment.source,
    investment.investText,
    investment.slider,
    totalAvailable,
    precision,
  );

  const { calculator, isLoading } = useMarginCalculator(tradeAPI, market, symbol);
  const openPrice = startPriceOf(form.triggerPrice, form.currentPrice);
  const ladder = usePriceLadder(top, bottom, count, gridType);
  // Undefined until there is a calculator; the liquidation price is then empty and the exchange's
  // limits are absent. The calculation may visit many grid lines, so it is repeated only when an
  // input changes.
  const margin = useMemo(
    () =>
      calculator?.getFutureMarginInfo({
        ladder,
        trend,
        invest,
        openPrice,
        leverage: leverageRate,
        fee,
        earnAvailable,
      }),
    [calculator, ladder, trend, invest, openPrice, leverageRate, fee, earnAvailable],
  );

  return {
    ...form,
    isFullPosition: calculator?.isFullPosition ?? false,
    earnCoin: quote,
    earnCoinDisplay: quote,
    earnPrecision: precision,
    earnAvailable,
    debtCoin: quote,
    debtPrecision: precision,
    debtAvailable,
    totalAvailable,
    invest,
    investPercent,
    ...splitInvest(invest, leverageRate, precision),
    investState: investStateOf(invest, minInvest, totalAvailable),
    minInvest,
    fee,
    calculateFee,
    feeError: '',
    profitPerGrid,
    minLeverage: leverages?.[0],
    maxLeverage: leverages?.at(-1),
    debt_rate: debtRate,
    liquidation_price: margin?.liquidationPrice ?? '',
    isLiquidationPriceLoading: isLoading,
    exchangeLeverageMaxRate: margin?.maxLeverageRate,
    exchangeLeverageMaxPosition: margin?.maxPosition,
    emptyErrors: [
      ...checkRequiredParamsEmpty(top, bottom, count),
      ...emptyFields({ trading_total_investment: invest }),
    ],
  };
}

/**
 * Throws a message if a price within the grid's range would liquidate the position. Checks nothing
 * if no liquidation price could be estimated.
 */
function checkLiquidation(params: FutureGridUserParams, str: Str): void {
  const { liquidation_price, trend, top, bottom } = params;
  if (!liquidation_price) return;
  const price = new SafeDecimal(liquidation_price);
  // A falling price liquidates a long position and a rising one a short position, so each has its
  // own end to check. Equality fails too: with a bottom of 30000, a liquidation price of 30000
  // throws and 29999 passes.
  if (trend === GRID_TREND.long) {
    if (price.greaterThanOrEqualTo(bottom)) throw str('liquidation_price_need_less_than_bottom');
  } else if (price.lessThanOrEqualTo(top)) {
    throw str('liquidation_price_need_greater_than_top');
  }
}

/**
 * Throws the message text itself, not an Error object, so a caller can't rely on a `message`
 * property.
 */
function getCreateOrderRequest(params: FutureGridUserParams, str: Str): GridProParam {
  const block = checkCommonParamsByLocal(params, str);
  const { exchangeLeverageMaxRate, exchangeLeverageMaxPosition, leverageRate, invest } = params;
  // The maximum itself is allowed: with a maximum of 20, leverage 20 passes and 21 throws.
  if (exchangeLeverageMaxRate && leverageRate > exchangeLeverageMaxRate) {
    throw str('gird_future_leverage_rate_greater_than_max', { max: exchangeLeverageMaxRate });
  }
  // Compares the whole position, not the margin, because the limit applies to the position's
  // value.
  const exceedsMaxPosition =
    exchangeLeverageMaxPosition && new SafeDecimal(invest).greaterThan(exchangeLeverageMaxPosition);
  if (exceedsMaxPosition) {
    throw str('EXCEED_MAX_POSITION', { max: exchangeLeverageMaxPosition });
  }
  const { bottom, top, trend, symbol } = params;
  const openPrice = startPriceOf(params.triggerPrice, params.currentPrice);
  const range = { openPrice, bottom, top, trend, leverage: leverageRate };
  const error = checkPriceRange(range, symbol, str);
  // checkPriceRange returns its message instead of throwing it, unlike the checks below.
  if (error) throw error;
  checkLiquidation(params, str);
  checkLeveragedStopLoss(params, str);
  // Margin and leverage go out separately: an investment of 300 at leverage 3 is sent as 100.
  return {
    ...block,
    leverage: String(leverageRate),
    base_total_investment: '0',
    quote_total_investment: params.earnInvest,
  };
}

/** Grids on perpetual swaps, long or short, with leverage. */
export const GridFutureProcessor = {
  useUserParams,
  getCreateOrderRequest,
  useFee,
  useSymbolLeverageConfig,
} as const;
