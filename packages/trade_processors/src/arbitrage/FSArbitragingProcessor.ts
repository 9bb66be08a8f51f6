import {
  ExchangeID,
  type ExchangeOrderType,
  type ExchangeSymbol,
  type FSAParams,
  type FutureAPIImp,
  GRID_TREND,
  type LeverageConfigure,
  NumberCommonUtils,
  SafeDecimal,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import { useMemo } from 'react';
import {
  useArbitrageFundingFeeRateHistories,
  useFundingText,
} from '../funding/fundingFeeHistories';
import { BinanceFutureMarginCalculator } from '../futures/BinanceFutureMarginCalculator';
import { type LeverageSource, useLeverageConfigure } from '../futures/useLeverageConfigure';
import type { FundingFeeRateHistory } from '../quotations/fundingRates';
import { emptyFields } from '../shared/emptyFields';
import type { EditSource, InvestState } from '../shared/InvestState';
import { investStateOf } from '../shared/investStateOf';
import { useQuery } from '../shared/useQuery';
import { TextAndSliderSyncTool } from '../textAndSlider/TextAndSliderSyncTool';
import * as checks from './arbitrageChecks';
import { checkInvestment, percentToFraction } from './checkInvestment';
import { queryMinAmount, queryMinInvest } from './investLimits';
import { type OrderBookSource, queryFSAPriceGap, useFSAPriceGap } from './priceGap';
import {
  calcLiquidatePriceAfterMargin,
  queryFSAMaxMarginWithDrawn,
  queryMaxProfitWithDrawn,
  useNextReducePositionPrice,
} from './swapMargin';

export interface ArbitrageUserParams {
  invest: string;
  investPercent: number | undefined;
  investState: InvestState;
  balance: number | string;
  spotSymbol: ExchangeSymbol | undefined;
  swapSymbol: ExchangeSymbol | undefined;
  precision: number;
  isValidSymbol: boolean;
  fundingRate: string;
  orderType: ExchangeOrderType;
  minInvest: string;
  maxInvest: string;
  emptyErrors: string[];
  futureKeyId: string;
  /** "--%" until known. */
  priceOffsetRate: string;
  leverage: string;
  liquidationPrice: string;
  fundingFeeRateHistory: FundingFeeRateHistory | undefined;
  tradeAPI: checks.ArbitrageToVerify['tradeAPI'];
  futureAPI: checks.ArbitrageToVerify['futureAPI'];
  /** A fraction. */
  priceDiffLimit: string;
}

/** The least that a new bot invests, whatever the exchange would allow. */
const MIN_INVESTMENT = 50;

type SymbolMap = ReadonlyMap<string, ExchangeSymbol>;

/** Both sides of a pair, or none: the swap must be that of the same coin. */
function findSides(base: string, quote: string, spotMap: SymbolMap, swapMap: SymbolMap) {
  const spot = spotMap.get(`${base}_${quote}`);
  const swap = swapMap.get(`${base}.SWAP_${quote}`);
  return spot && swap && spot.baseDisplay === swap.baseDisplay ? { spot, swap } : undefined;
}

/** Where the swap side would be closed, a little ahead of its liquidation; "" without a price. */
function useLiquidationPrice(
  swap: ExchangeSymbol | undefined,
  invest: string,
  leverage: string,
  swapPrice: string,
  futureAPI: LeverageSource,
): string {
  const configure = useLeverageConfigure(swap?.base, swap?.quote, futureAPI);
  const levels = configure?.maintenance_margin_levels;
  return useMemo(() => {
    const price = new SafeDecimal(swapPrice);
    if (!swap || price.isZero()) return '';
    const share = new SafeDecimal(leverage).div(new SafeDecimal(leverage).plus(1));
    const quantity = new SafeDecimal(invest || 1000).mul(share).div(price);
    const estimate = BinanceFutureMarginCalculator.getLiquidationPriceMatchMaintenances(
      price,
      quantity,
      0.0004,
      SafeDecimal.div(1, leverage),
      0,
      levels ?? [],
      GRID_TREND.short,
    );
    return (
      estimate &&
      NumberCommonUtils.formatterDecimalToStr(SafeDecimal.mul(estimate, 0.95), swap.precision)
    );
  }, [swap, invest, leverage, swapPrice, levels]);
}

function useUserParams(
  base: string,
  quote: string,
  investText: string,
  slider: number,
  source: EditSource,
  priceDiffPercent: string,
  orderType: ExchangeOrderType,
  spotMap: SymbolMap,
  swapMap: SymbolMap,
  fetchOrderBooks: OrderBookSource,
  balance: number | string,
  leverage: string,
  spotPrice: string,
  swapPrice: string,
  tradeAPI: ArbitrageUserParams['tradeAPI'],
  futureAPI: ArbitrageUserParams['futureAPI'] &
    LeverageSource &
    Pick<FutureAPIImp, 'getInnerApiKeyInfo'>,
): ArbitrageUserParams {
  const sides = useMemo(
    () => findSides(base, quote, spotMap, swapMap),
    [base, quote, spotMap, swapMap],
  );
  const { spot, swap } = sides ?? {};
  const precision = sides ? Math.min(sides.spot.precision, sides.swap.precision) : 2;
  const [invest, investPercent] = TextAndSliderSyncTool.useGridInvestAndInvestPercent(
    source,
    investText,
    slider,
    String(balance),
    precision,
  );
  const minInvest = queryMinInvest(
    spot,
    swap,
    spotPrice,
    swapPrice,
    Number(leverage),
    MIN_INVESTMENT,
  );
  const maxInvest = NumberCommonUtils.formatterDecimalToStr(balance, precision);
  const [history] = useArbitrageFundingFeeRateHistories(
    orderType,
    spot?.symbol,
    leverage,
    true,
    spot !== undefined,
  );
  const fundingFeeRateHistory = spot && history;

  return {
    invest,
    investPercent,
    investState: investStateOf(invest, minInvest, maxInvest),
    balance,
    spotSymbol: spot,
    swapSymbol: swap,
    precision,
    isValidSymbol: sides !== undefined,
    fundingRate: useFundingText(fundingFeeRateHistory),
    orderType,
    minInvest,
    maxInvest,
    emptyErrors: emptyFields({ trading_total_investment: invest }),
    futureKeyId: futureAPI.getInnerApiKeyInfo().swapCloudKeyId,
    priceOffsetRate: useFSAPriceGap(
      ExchangeID.QUILMOV2,
      spot?.base,
      spot?.quote,
      ExchangeID.QUILMO_SWAP,
      swap?.base,
      swap?.quote,
      fetchOrderBooks,
    ),
    leverage,
    liquidationPrice: useLiquidationPrice(swap, invest, leverage, swapPrice, futureAPI),
    fundingFeeRateHistory,
    tradeAPI,
    futureAPI,
    priceDiffLimit: percentToFraction(priceDiffPercent),
  };
}

/** The request's block, or the message of the first check that fails, thrown. */
function getCreateOrderRequest(params: ArbitrageUserParams, str: Str): FSAParams {
  const { spotSymbol, swapSymbol, emptyErrors } = params;
  if (emptyErrors.length > 0 || !spotSymbol || !swapSymbol) {
    throw str('trade_params_not_fill_enough');
  }
  checkInvestment(params, swapSymbol.quote, str);

  return {
    type: 'fsa',
    spotBase: spotSymbol.base,
    spotQuote: spotSymbol.quote,
    spotExchange: ExchangeID.QUILMOV2,
    swapBase: swapSymbol.base,
    swapQuote: swapSymbol.quote,
    swapExchange: ExchangeID.QUILMO_SWAP,
    swap_key_id: params.futureKeyId,
    investment: params.invest,
    leverage: params.leverage,
    direction: 'long',
    price_diff_limit: params.priceDiffLimit || '-0.001',
    price_ratio: '1',
  };
}

const noConfigures: readonly LeverageConfigure[] = [];

/** The leverage tables that running bots are measured by, and whether they are still awaited. */
function useBinanceLeverageConfig(
  tradeAPI: Pick<TradeAPIImpl, 'requestBinanceLeverageConfigures'> | undefined,
  isReady: boolean,
  enabled = true,
): [configures: readonly LeverageConfigure[] | undefined, loading: boolean] {
  const question = useMemo(
    () =>
      enabled && isReady && tradeAPI
        ? () => tradeAPI.requestBinanceLeverageConfigures('binance')
        : undefined,
    [tradeAPI, isReady, enabled],
  );
  const [table] = useQuery(question, { maxRetryCount: 0 });
  return [enabled ? table?.leverage_levels : noConfigures, !table];
}

/**
 * Bots that hold a coin and are short in its swap for the same amount: prices cancel out, the
 * funding fees remain.
 */
export const FSArbitragingProcessor = {
  useUserParams,
  getCreateOrderRequest,
  ...checks,
  useFSAPriceGap,
  queryFSAPriceGap,
  queryMinInvest,
  queryMinAmount,
  queryMaxProfitWithDrawn,
  queryFSAMaxMarginWithDrawn,
  calcLiquidatePriceAfterMargin,
  useBinanceLeverageConfig,
  useNextReducePositionPrice,
} as const;
