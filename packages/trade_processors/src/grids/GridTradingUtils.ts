/*
 * Collects the calculations, hooks and checks for grids from their modules under one name, without
 * any logic of its own. Callers reach the same functions here as through the single modules.
 */
import { TextAndSliderSyncTool } from '../textAndSlider/TextAndSliderSyncTool';
import { calcuPairInvest } from './calcuPairInvest';
import { checkCreateOrderByRemote } from './checkCreateOrderByRemote';
import { checkCommonParamsByLocal, checkRequiredParamsEmpty } from './gridChecks';
import { calculateGridRequireBalance, getPerGridValume } from './gridVolume';
import { calculateLiquidationPrice } from './liquidationPrice';
import { checkMinInvest, useMinInvest } from './minInvest';
import { findPriceIndexInArr, getPriceInterverArr } from './priceLadder';
import { profitPerGridText, useProfitPerGrid } from './profitPerGrid';
import { getConditionDirection } from './startPrice';
import {
  checkStopLossBeforeLiquidation,
  checkTakeProfitAndStopLost,
  checkTakeProfitAndStopLostForRunningOrder,
} from './stopPrices';
import { useGirdMinPerVolume, useGirdTradeLimit } from './tradeLimits';
import { queryFeeRate, useFeeRate } from './useFeeRate';
import { useGridRequireBalance } from './useGridRequireBalance';

/**
 * Two entries have another name than their source: `useProfitPerGridDesc` is `profitPerGridText`,
 * and `useInvestAndInvestPercent` is a function of the slider tool. The latter is read once, when
 * this module loads, so a function put into the tool afterwards would not show up here.
 */
export const GridTradingUtils = {
  getPriceInterverArr,
  findPriceIndexInArr,
  getPerGridValume,
  calculateLiquidationPrice,
  calculateGridRequireBalance,
  useGridRequireBalance,
  calcuPairInvest,
  queryFeeRate,
  useFeeRate,
  useProfitPerGrid,
  useProfitPerGridDesc: profitPerGridText,
  useInvestAndInvestPercent: TextAndSliderSyncTool.useGridInvestAndInvestPercent,
  checkRequiredParamsEmpty,
  checkCommonParamsByLocal,
  checkTakeProfitAndStopLost,
  checkTakeProfitAndStopLostForRunningOrder,
  checkStopLossBeforeLiquidation,
  getConditionDirection,
  checkMinInvest,
  useMinInvest,
  checkCreateOrderByRemote,
  useGirdTradeLimit,
  useGirdMinPerVolume,
} as const;
