/*
 * Derives all the figures of a classic grid form and builds the bot's request from them. The hook
 * works in steps that feed each other: balance and inputs give the investment, which together with
 * the fee and the order limits gives the coins that are needed. It returns these with the raw
 * inputs as one object, and the other two functions work on that object alone. Throughout,
 * `invest` has two meanings: the total investment in the coin that is earned, or, with
 * `useAllCoins`, the quantity of each grid order in base coins.
 */
import {
  type ExchangeSymbol,
  type GRID_TREND,
  type GRID_TYPE,
  type GridProParam,
  NumberCommonUtils,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import { emptyFields } from '../shared/emptyFields';
import type { EditSource } from '../shared/InvestState';
import { investStateOf } from '../shared/investStateOf';
import { TextAndSliderSyncTool } from '../textAndSlider/TextAndSliderSyncTool';
import type { GridQueries } from './GridQueries';
import { checkCommonParamsByLocal, checkRequiredParamsEmpty } from './gridChecks';
import { gridNeeds, volumePerGrid } from './gridVolume';
import { useMinInvestment } from './minInvest';
import { createPriceLadder } from './priceLadder';
import { useProfitPerGrid } from './profitPerGrid';
import { startPriceOf } from './startPrice';
import { NO_LIMITS, useGirdMinPerVolume, useGirdTradeLimit } from './tradeLimits';
import type { UserParams } from './UserParams';
import { useFeeRate } from './useFeeRate';
import { useGridRequireBalance } from './useGridRequireBalance';

const { formatterDecimalToStr } = NumberCommonUtils;

function useUserParams(
  earnCoin: string,
  earnCoinDisplay: string,
  trend: GRID_TREND,
  top: string,
  bottom: string,
  count: string,
  investText: string,
  slider: number,
  gridType: GRID_TYPE,
  maxGrids: number | undefined,
  baseAvailable: string,
  quoteAvailable: string,
  useAllCoins: boolean,
  triggerPrice: string,
  stopLostPrice: string,
  takeProfitPrice: string,
  currentPrice: string,
  symbol: ExchangeSymbol,
  market: string,
  tradeAPI: GridQueries,
  botType: GridProParam['type'],
  source: EditSource,
  openPriceLimit: string,
  /** When this value changes, the minimum investment is fetched again. */
  refreshKey?: unknown,
): UserParams {
  const range = { top, bottom, count, gridType };
  const available = { baseAvailable, quoteAvailable };
  const prices = { triggerPrice, stopLostPrice, takeProfitPrice, currentPrice, openPriceLimit };
  const form = { botType, trend, earnCoin, symbol, useAllCoins, ...range, ...available, ...prices };

  // Quantities of the base coin are rounded to the digits of `symbol.amount`, money to those of
  // `symbol.precision`.
  const earnsBase = earnCoin === symbol.base;
  const earnPrecision = earnsBase ? symbol.amount : symbol.precision;
  const [fee, feeError] = useFeeRate(symbol, tradeAPI, market);
  const profitPerGrid = useProfitPerGrid(gridType, top, bottom, count, fee);

  // With both coins the base balance counts even if the grid earns the quote coin, because
  // `invest` is then a quantity of base coins.
  const totalAvailable =
    useAllCoins || earnsBase
      ? formatterDecimalToStr(baseAvailable, symbol.amount)
      : formatterDecimalToStr(quoteAvailable, symbol.precision);
  // `source` tells whether the text or the slider was edited last and so determines the other one.
  // A text of 1000 with a balance of 5000 gives 0.2. Later steps have to use this `invest`, not
  // `investText`, or they would miss the slider.
  const [invest, investPercent] = TextAndSliderSyncTool.useGridInvestAndInvestPercent(
    source,
    investText,
    slider,
    totalAvailable,
    earnPrecision,
  );

  // While the limits are unknown, the needed coins are calculated with `NO_LIMITS`, but the
  // minimum quantity stays empty, so no wrong minimum is shown.
  const limits = useGirdTradeLimit(
    top,
    bottom,
    currentPrice,
    triggerPrice,
    symbol,
    tradeAPI,
    useAllCoins,
  );
  const needs = useGridRequireBalance(
    top,
    bottom,
    count,
    gridType,
    currentPrice,
    triggerPrice,
    invest,
    // Calculates the needed coins even before the limits for orders are known. Without these
    // amounts the service would take the grid for one that invests nothing.
    useAllCoins ? (limits ?? NO_LIMITS) : undefined,
    symbol,
    fee,
  );
  const minVolume = useGirdMinPerVolume(limits) ?? '';
  // Hooks can't be called conditionally, so `enabled` switches this query off for grids of both
  // coins, whose minimum comes from the order limits instead.
  const minInvestment = useMinInvestment(
    { ...form, fee },
    { market, tradeAPI, refreshKey, enabled: !useAllCoins, maxGrids },
  );
  const minInvest = useAllCoins ? minVolume : minInvestment;
  const investName = useAllCoins ? 'trade_grid_per_volume' : 'trading_total_investment';

  // The state compares the investment with the rounded balance that the user sees: a balance of
  // 249.999 counts as 249.99.
  return {
    ...form,
    earnCoinDisplay,
    earnPrecision,
    maxGrids,
    invest,
    investPercent,
    investState: investStateOf(invest, minInvest, totalAvailable),
    minInvest,
    totalAvailable,
    needBase: needs?.needBase ?? '',
    needQuote: needs?.needQuote ?? '',
    fee,
    calculateFee: fee,
    feeError,
    profitPerGrid,
    emptyErrors: [
      ...checkRequiredParamsEmpty(top, bottom, count),
      ...emptyFields({ [investName]: invest }),
    ],
  };
}

/**
 * The shared checks run first and throw if the form is invalid. For one coin their result is
 * already the request. A grid of both coins still has to compare each needed amount with its own
 * balance.
 */
function getCreateOrderRequest(userParams: UserParams, str: Str): GridProParam {
  const grid = checkCommonParamsByLocal(userParams, str);
  const { useAllCoins, invest, needBase, needQuote, baseAvailable, quoteAvailable } = userParams;
  if (!useAllCoins) return grid;

  // The amounts are text, and compared as text "1110" would be less than "200". A need that equals
  // the balance passes.
  const exceeds = (needed: string, available: string) =>
    new SafeDecimal(needed).greaterThan(available);
  if (exceeds(needBase, baseAvailable) || exceeds(needQuote, quoteAvailable)) {
    throw str('trade_error_balance_not_enough');
  }
  // The needed coins have to come after the spread, since they replace the investments that the
  // shared checks filled in.
  return {
    ...grid,
    per_volume: invest,
    base_total_investment: needBase,
    quote_total_investment: needQuote,
  };
}

/** The fraction of the investment that the bot holds in base coins when it starts, as text. */
function calculateBasePercentage(userParams: UserParams): string {
  const { top, bottom, count, gridType, symbol, fee } = userParams;
  const { invest, useAllCoins, earnCoin } = userParams;
  const price = startPriceOf(userParams.triggerPrice, userParams.currentPrice);
  // Without `useAllCoins` the whole investment is in one coin, and the quantity of each order is
  // derived from it. With it, `invest` already is that quantity and this pair goes unused.
  const [baseInvest, quoteInvest] = earnCoin === symbol.base ? [invest, 0] : [0, invest];
  const ladder = createPriceLadder(top, bottom, count, gridType);
  const perVolume = useAllCoins ? invest : volumePerGrid(ladder, baseInvest, quoteInvest, price);
  // `NO_LIMITS` makes the result independent of the limits that the service sends, so it doesn't
  // change when they arrive.
  const needs = gridNeeds({ ladder, price, perVolume, fee }, NO_LIMITS, symbol);
  if (!needs) return '0';
  // Coins are converted to money first, so that both parts have the same unit. For 0.05019 coins
  // at 25000 and 1104.7 in money, that is 1254.75 ÷ 2359.45, cut to "0.5317".
  const baseValue = SafeDecimal.mul(needs.needBase, price);
  const total = baseValue.add(needs.needQuote);
  // A grid that needs nothing has a total of 0, by which it must not divide.
  return formatterDecimalToStr(total.isZero() ? 0 : baseValue.div(total), 4);
}

/** Grids that invest only the user's own coins. */
export const GridClassicProcessor = {
  useUserParams,
  getCreateOrderRequest,
  calculateBasePercentage,
} as const;
