/*
 * Prepares the form of a bot that holds a coin and shorts its swap, and gathers the related
 * helpers in one exported object. The hook pairs the spot symbol with the swap, derives the
 * investment, its limits, the funding and a liquidation estimate, and returns them as params.
 * These go two ways: the request builder checks them locally and throws a text, while verifyOrder,
 * spread in from the checks module, accepts the same object and asks the servers. Neither calls
 * the other, so a caller that wants both checks has to run both.
 */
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
import { useFundingHistory, useFundingText } from '../funding/fundingFeeHistories';
import { BinanceFutureMarginCalculator } from '../futures/BinanceFutureMarginCalculator';
import { type LeverageSource, useLeverageConfigure } from '../futures/useLeverageConfigure';
import { emptyFields } from '../shared/emptyFields';
import type { EditSource } from '../shared/InvestState';
import { investStateOf } from '../shared/investStateOf';
import { useQuery } from '../shared/useQuery';
import { TextAndSliderSyncTool } from '../textAndSlider/TextAndSliderSyncTool';
import * as checks from './arbitrageChecks';
import { type ArbitrageInvestment, checkInvestment, percentToFraction } from './checkInvestment';
import { queryMinAmount, queryMinInvest } from './investLimits';
import { type OrderBookSource, queryFSAPriceGap, useFSAPriceGap } from './priceGap';
import {
  calcLiquidatePriceAfterMargin,
  queryFSAMaxMarginWithDrawn,
  queryMaxProfitWithDrawn,
  useNextReducePositionPrice,
} from './swapMargin';

export interface ArbitrageUserParams extends ArbitrageInvestment {
  spotSymbol: ExchangeSymbol | undefined;
  swapSymbol: ExchangeSymbol | undefined;
  isValidSymbol: boolean;
  emptyErrors: string[];
  leverage: string;
  liquidationPrice: string;
  /**
   * Typed by what verifyOrder needs, so that the result of the hook can be passed to it unchanged.
   */
  tradeAPI: checks.ArbitrageToVerify['tradeAPI'];
  futureAPI: checks.ArbitrageToVerify['futureAPI'];
}

/** Minimum investment of a new bot in quote coins, even where the exchange would allow less. */
const MIN_INVESTMENT = 50;

/** The investment for which the liquidation price is estimated until the user enters one. */
const SAMPLE_INVESTMENT = 1000;
/**
 * A fraction, so 0.0004 means 0.04 %. It goes into the liquidation estimate only, not into the
 * request.
 */
const SWAP_FEE = 0.0004;

type SymbolMap = ReadonlyMap<string, ExchangeSymbol>;

/** The spot pair and the swap of the same coin; `undefined` unless both exist. */
function findSides(base: string, quote: string, spotMap: SymbolMap, swapMap: SymbolMap) {
  // For BTC and USDT the keys are BTC_USDT and BTC.SWAP_USDT. The base names differ between the
  // markets, so baseDisplay has to show that both are the same coin.
  const spot = spotMap.get(`${base}_${quote}`);
  const swap = swapMap.get(`${base}.SWAP_${quote}`);
  return spot && swap && spot.baseDisplay === swap.baseDisplay ? { spot, swap } : undefined;
}

interface PlannedSwap {
  swap: ExchangeSymbol | undefined;
  invest: string;
  leverage: string;
  swapPrice: string;
}

/** The liquidation price of the swap position, less a reserve of 5 %; "" without a swap price. */
function useLiquidationPrice(
  { swap, invest, leverage, swapPrice }: PlannedSwap,
  futureAPI: LeverageSource,
): string {
  const configure = useLeverageConfigure(swap?.base, swap?.quote, futureAPI);
  const levels = configure?.maintenance_margin_levels;
  return useMemo(() => {
    const price = new SafeDecimal(swapPrice);
    // The price is a divisor below, so a zero has to leave early.
    if (!swap || price.isZero()) return '';
    // The coin and the short have the same value N, and the short needs a margin of N ÷ leverage,
    // so the investment is N × (1 + 1 ÷ leverage). At leverage 2 the swap gets 2 ÷ 3 of it: 300
    // invested at a price of 100 puts 200 into the swap, or 2 coins.
    const swapFraction = new SafeDecimal(leverage).div(new SafeDecimal(leverage).plus(1));
    const quantity = new SafeDecimal(invest || SAMPLE_INVESTMENT).mul(swapFraction).div(price);
    const deduction = 0;
    // Until the margin levels have loaded, the estimate uses an empty list. The levels are a
    // dependency of the memo, so it is calculated again when they arrive.
    const estimate = BinanceFutureMarginCalculator.getLiquidationPriceMatchMaintenances(
      price,
      quantity,
      SWAP_FEE,
      SafeDecimal.div(1, leverage),
      deduction,
      levels ?? [],
      GRID_TREND.short,
    );
    // A short is liquidated when the price rises, so the lower value warns earlier: 149.40 becomes
    // 141.93. An empty estimate is returned without formatting.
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
  // The coarser side decides, so that the amount fits both markets: precisions of 2 and 3 give 2.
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
  // Leverage matters here because funding is earned on the swap's part of the investment alone.
  // The query stays disabled until both sides of the pair are found.
  const fundingFeeRateHistory = useFundingHistory({
    orderType,
    symbol: spot?.symbol,
    leverage,
    enabled: spot !== undefined,
  });

  // Three hooks run inside this literal, so it has to be reached on each render, even without a
  // valid pair.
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
    liquidationPrice: useLiquidationPrice({ swap, invest, leverage, swapPrice }, futureAPI),
    fundingFeeRateHistory,
    tradeAPI,
    futureAPI,
    priceDiffLimit: percentToFraction(priceDiffPercent),
  };
}

function getCreateOrderRequest(params: ArbitrageUserParams, str: Str): FSAParams {
  const { spotSymbol, swapSymbol, emptyErrors } = params;
  if (emptyErrors.length > 0 || !spotSymbol || !swapSymbol) {
    throw str('trade_params_not_fill_enough');
  }
  // The guard above has to come first: it narrows swapSymbol, whose quote is the unit of the
  // amounts in the messages.
  checkInvestment(params, swapSymbol.quote, str);

  // An empty price limit is replaced by -0.001, the fraction for -0.1 %. The two bases can differ,
  // as in BTC and BTC.SWAP, so neither may be derived from the form's coin.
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

/**
 * One shared array, so that a disabled hook returns the same reference on each render and doesn't
 * set off effects or memos that depend on it.
 */
const noConfigures: readonly LeverageConfigure[] = [];

/**
 * The margin that the exchange requires for each swap, by the size of the position. Running bots
 * estimate their liquidation price from it. The second value says whether the table is still
 * loading.
 */
function useBinanceLeverageConfig(
  tradeAPI: Pick<TradeAPIImpl, 'requestBinanceLeverageConfigures'> | undefined,
  isReady: boolean,
  enabled = true,
): [configures: readonly LeverageConfigure[] | undefined, loading: boolean] {
  const request = useMemo(
    () =>
      enabled && isReady && tradeAPI
        ? () => tradeAPI.requestBinanceLeverageConfigures('binance')
        : undefined,
    [tradeAPI, isReady, enabled],
  );
  const [table] = useQuery(request);
  // An undefined table means that no levels have arrived yet, while the empty one means that the
  // caller asked for none.
  return [enabled ? table?.leverage_levels : noConfigures, !table];
}

/**
 * Bots that hold a coin and short its swap for the same amount: price changes cancel out, and the
 * bot earns the funding fees.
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
