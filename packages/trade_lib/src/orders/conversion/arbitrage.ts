/*
 * Turns the service's record of an arbitrage bot into the order that the screens read. The common
 * fields are converted first, because the resulting state decides how the bot's own data is read:
 * margin and progress flags count only while the bot is submitted. The data then becomes a flat
 * record of numbers, in which the calculated profits and returns start at 0. That record ends up
 * in one of two fields of the order, depending on the bot type, and only one type gets its funding
 * profit and yearly returns at this point.
 */
import { numberOrZero, textOrAbsent } from '../../checks/wireValues';
import { ExchangeOrderStatus, OrderInnerStatus } from '../../enums/tradeEnums';
import { SafeDecimal } from '../../numbers/SafeDecimal';
import { fillAnnualizedReturns } from '../annualizedReturns';
import type { ExchangeOrder } from '../ExchangeOrder';
import type { ArbitrageOrder } from '../records/ArbitrageOrder';
import type { ArbitrageData } from '../wire/arbitrageData';
import type { ArbitrageRecord } from '../wire/botRecord';
import { _convertToExternalOrderInfo, type BaseDisplay } from './commonBotFields';

/**
 * The element type includes undefined so that a missing status can be looked up too; it isn't in
 * the set, so the answer is false.
 */
const OPENING_STATUSES: ReadonlySet<OrderInnerStatus | undefined> = new Set([
  OrderInnerStatus.prepare,
  OrderInnerStatus.initialize,
  OrderInnerStatus.lockCurrency,
  OrderInnerStatus.openPosition,
]);

/**
 * The service describes the same change in two vocabularies: adding is 'open' for a position but
 * 'in' for assets, and reducing is 'close' or 'out'. A caller passes both words, and the bot's
 * status selects the one to compare.
 */
interface Adjustment {
  position: 'open' | 'close';
  assets: 'in' | 'out';
}

/** Whether the bot's position or its assets are being changed in the given direction. */
function isAdjusting(data: ArbitrageData, { position, assets }: Adjustment): boolean {
  // A direction counts only under its own status. If `adjust_position_direction` is still filled
  // while the bot has another status, it has no effect.
  switch (data.status) {
    case OrderInnerStatus.adjustPosition:
      return data.adjust_position_direction === position;
    case OrderInnerStatus.adjustAssets:
      return data.adjust_assets_direction === assets;
    default:
      return false;
  }
}

/**
 * Values used more than once are read first, then everything is put into one record. `isSubmitted`
 * must come from the converted order state, not from `data.status`, which only tells the bot's
 * current step.
 */
function convertArbitrage(data: ArbitrageData, isSubmitted: boolean): ArbitrageOrder {
  const leverage = numberOrZero(data.leverage);
  const spotPosition = numberOrZero(data.spot_position);
  const spotOpenPrice = numberOrZero(data.spot_open_price);
  const swapPosition = numberOrZero(data.swap_position);
  const swapOpenPrice = numberOrZero(data.swap_open_price);
  const spotFee = numberOrZero(data.spot_fee);
  const swapFee = numberOrZero(data.swap_fee);
  // The margin is the value of the swap position divided by the leverage; the check avoids a
  // division by 0. A short position is negative, hence `abs`: -0.028 × 26,020 / 3 becomes about
  // 242.85. For a bot that isn't submitted the margin is 0.
  const swapMargin =
    isSubmitted && leverage ? SafeDecimal.mul(swapPosition, swapOpenPrice).div(leverage).abs() : 0;
  // `openInvestment` adds both sides and their fees: a spot position of 0.028 at 26,000 is 728,
  // and with a margin of 242.85 and fees of 0.72 and 0.29 the sum is about 971.86.
  // `closePriceDiffLimit` gets the opposite sign of the service's value, so 0.002 becomes -0.002.
  return {
    leverage,
    investment: numberOrZero(data.investment),
    openInvestment: SafeDecimal.mul(spotPosition, spotOpenPrice)
      .add(swapMargin)
      .add(spotFee)
      .add(swapFee)
      .toNumber(),
    swapExchange: data.swap_exchange,
    swapBase: data.swap_base,
    swapQuote: data.swap_quote,
    direction: data.direction,
    priceDiffLimit: numberOrZero(data.price_diff_limit),
    // Subtract from 0 instead of negating: a negated 0 would differ from 0 in strict comparisons.
    closePriceDiffLimit: 0 - numberOrZero(data.close_price_diff_limit),
    priceRatio: numberOrZero(data.price_ratio),
    spotOpenPrice,
    swapOpenPrice,
    spotPosition,
    swapPosition,
    spotFee,
    swapFee,
    totalFundingFee: numberOrZero(data.total_funding_fee),
    fundingFeeTimes: numberOrZero(data.funding_fee_times),
    spotRealizedPnl: numberOrZero(data.spot_realized_pnl),
    swapRealizedPnl: numberOrZero(data.swap_realized_pnl),
    liquidateRealizedPnl: numberOrZero(data.liquidate_realized_pnl),
    insuranceFee: numberOrZero(data.insurance_fee),
    adlRealizedPnl: numberOrZero(data.adl_realized_pnl),
    swapInitMargin: numberOrZero(data.swap_init_margin),
    initPrice: numberOrZero(data.init_price),
    closedPrice: numberOrZero(data.closed_price),
    average_1day: numberOrZero(data.average_1day),
    average_7days: numberOrZero(data.average_7days),
    average_30days: numberOrZero(data.average_30days),
    annualizedReturn_1day: 0,
    annualizedReturn_7days: 0,
    annualizedReturn_30days: 0,
    liquidatedPrice: numberOrZero(data.liquidate_price),
    autoClosePrice: numberOrZero(data.auto_close_price),
    gridProfit: 0,
    totalProfit: 0,
    unRealizedProfit: 0,
    gridProfitPercent: 0,
    unrealizedProfitPercent: 0,
    totalProfitPercent: 0,
    adjustAssetsDirection: textOrAbsent(data.adjust_assets_direction),
    adjustAssetsSpotAmount: numberOrZero(data.adjust_assets_spot_amount),
    adjustAssetsSwapAmount: numberOrZero(data.adjust_assets_swap_amount),
    adjustPositionReason: textOrAbsent(data.adjust_position_reason),
    adjustPositionDirection: textOrAbsent(data.adjust_position_direction),
    adjustPositionPriceDiffLimit: numberOrZero(data.adjust_position_price_diff_limit),
    adjustPositionTarget: numberOrZero(data.adjust_position_target),
    adjustPositionSpotAvgPrice: numberOrZero(data.adjust_position_spot_avg_price),
    adjustPositionSwapAvgPrice: numberOrZero(data.adjust_position_swap_avg_price),
    adjustPositionSpotAdjustedAmount: numberOrZero(data.adjust_position_spot_adjusted_amount),
    adjustPositionSwapAdjustedAmount: numberOrZero(data.adjust_position_swap_adjusted_amount),
    adjustPositionSpotFee: numberOrZero(data.adjust_position_spot_fee),
    adjustPositionSwapFee: numberOrZero(data.adjust_position_swap_fee),
    profitWithdrawn: numberOrZero(data.withdrawn_profit),
    chargedMargin: numberOrZero(data.charged_margin),
    openingPosition: isSubmitted && OPENING_STATUSES.has(data.status),
    addingPosition: isSubmitted && isAdjusting(data, { position: 'open', assets: 'in' }),
    reducingPosition: isSubmitted && isAdjusting(data, { position: 'close', assets: 'out' }),
    currentTask: data.current_task ?? undefined,
    currentTaskStatus: data.current_task_status ?? undefined,
    insuranceDeductTotal: numberOrZero(data.insurance_deduct_total),
    strategyDeductTotal: numberOrZero(data.strategy_deduct_total),
    deductedProfit: numberOrZero(data.deducted_profit),
    spotWithdrawnRealizedProfit: numberOrZero(data.spot_withdrawn_realized_profit),
    swapWithdrawnRealizedProfit: numberOrZero(data.swap_withdrawn_realized_profit),
    spotWithdrawnFee: numberOrZero(data.spot_withdrawn_fee),
    swapWithdrawnFee: numberOrZero(data.swap_withdrawn_fee),
    accumulatedFee: 0,
  };
}

export function convertArbitrageOrder(
  record: ArbitrageRecord,
  display: BaseDisplay,
): ExchangeOrder {
  // This has to run first, since the next step needs `order.state`.
  const order = _convertToExternalOrderInfo(record, display.baseDisplay, display.isLeverage);
  const isSubmitted = order.state === ExchangeOrderStatus.submitted;
  const arbitrage = convertArbitrage(record.kv_order_data, isSubmitted);
  if (record.kv_order_type === 'cm_fsa') {
    // Funding fees of a coin-margined bot are paid in coins. `_calcCMFSAProfit` converts them into
    // quote coins as soon as a price is known.
    order.exchangeCMFSAOrder = arbitrage;
  } else {
    // These fees are already in quote coins, so they can serve as the grid profit without a price.
    arbitrage.gridProfit = arbitrage.totalFundingFee;
    // Fills the record in place and needs its investment and funding figures, so it must follow
    // the conversion. With 4.2 from 42 payments and 1,000 invested, the average is 0.1, and 0.1 /
    // 1,000 × 1,095 × 100 gives 10.95 % for `annualizedReturn_30days`.
    fillAnnualizedReturns(arbitrage, 1);
    order.exchangeFSAOrder = arbitrage;
  }
  return order;
}
