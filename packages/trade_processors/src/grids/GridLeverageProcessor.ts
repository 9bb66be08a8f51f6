/*
 * Turns the fields of a form for grids on borrowed coins into the values it shows and, later, into
 * the request that creates the bot. The hook reads the form, settles which coin is borrowed, and
 * hands one memoized description of the grid to the helpers for the balance, the split of the
 * investment and the liquidation price. Its result is the input of the request builder, which runs
 * its checks in order, throws on a failure, and gives the user's own part as the investment.
 */
import {
  ExchangeOrderType,
  GRID_TREND,
  type GridProParam,
  isNonZeroNumber,
  NumberCommonUtils,
  SafeDecimal,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import { useMemo } from 'react';
import { emptyFields } from '../shared/emptyFields';
import { investStateOf } from '../shared/investStateOf';
import { useQuery } from '../shared/useQuery';
import { TextAndSliderSyncTool } from '../textAndSlider/TextAndSliderSyncTool';
import {
  type BorrowedGrid,
  borrowedAvailable,
  decimalsOf,
  liquidationPriceOf,
  splitInvest,
} from './borrowedGrid';
import { useAvailableLoan, useLoanTerms } from './borrowingTerms';
import type { GridQueries } from './GridQueries';
import { checkCommonParamsByLocal, checkRequiredParamsEmpty } from './gridChecks';
import {
  checkLeveragedStopLoss,
  type LeveragedFormInputs,
  type LeveragedUserParams,
  readLeveragedForm,
} from './leveragedForm';
import { useMinInvestment } from './minInvest';
import { useProfitPerGrid } from './profitPerGrid';
import { startPriceOf } from './startPrice';
import { useFeeRate } from './useFeeRate';
import { usePriceLadder } from './usePriceLadder';

type BorrowingQueries = GridQueries &
  Pick<TradeAPIImpl, 'queryDeptAvaliable' | 'queryLeverageTradeInfo'>;

/**
 * With leverage, `invest` covers the user's part and the borrowed one. With a loan it is the
 * pledge alone, and the debt is counted in the pair's other coin.
 */
export interface LeverageUserParams extends LeveragedUserParams {
  leverageRate: number;
  debtCoin: string;
  debtCoinDisplay: string;
  debtPrecision: number;
  /**
   * The user's own balance of `earnCoin`, without the borrowed coins that `totalAvailable`
   * includes for leverage.
   */
  earnAvailable: string;
  /** The amount that may be borrowed against the user's coins. */
  debtAvailable: string;
  /** The amount of the debt coin that the service can still lend. */
  debtRemoteAvailable: string;
  /** The daily interest for the borrowed coins: "0.013%". */
  debt_rate: string;
  /**
   * The multiple of the debt below which the bot is liquidated, as text; "" until the loan terms
   * are loaded.
   */
  liquidation_bar: string;
  /** The user's own part of the investment, and the borrowed one. */
  earnInvest: string;
  /**
   * "" when nothing is invested, and also for a loan as long as there is no start price to convert
   * the pledge.
   */
  debtInvest: string;
}

/** The leverages that the pair allows: `undefined` until they are known, an empty list for none. */
function useLeverageRates(
  base: string,
  quote: string,
  tradeAPI: Pick<TradeAPIImpl, 'queryLeverageSupportedConfig'>,
): readonly number[] | undefined {
  const [pairs, loading] = useQuery(tradeAPI.queryLeverageSupportedConfig);
  // The two coins are joined with an underscore to find the pair: BTC and USDT are looked up as
  // `BTC_USDT`.
  return loading ? undefined : (pairs?.[`${base}_${quote}`]?.leverage_ratios ?? []);
}

function useUserParams(
  earnCoin: string,
  earnCoinDisplay: string,
  ...inputs: LeveragedFormInputs<BorrowingQueries>
): LeverageUserParams {
  const { form, investment, market, tradeAPI, refreshKey } = readLeveragedForm(...inputs);
  const { top, bottom, count, gridType, trend, symbol, leverageRate } = form;
  const isLoan = form.botType === ExchangeOrderType.gridLoan;
  // A long grid owes the quote coin, any other grid the base coin: for BTC/USDT that is USDT or
  // BTC.
  const debtsQuote = trend === GRID_TREND.long;
  const debtCoin = debtsQuote ? symbol.quote : symbol.base;
  const startPrice = startPriceOf(form.triggerPrice, form.currentPrice);
  // Memoized because the liquidation price below depends on this object: a new one on each render
  // would repeat that calculation each time.
  const grid = useMemo<BorrowedGrid>(
    () => ({ isLoan, earnCoin, debtCoin, leverageRate, startPrice, symbol }),
    [isLoan, earnCoin, debtCoin, leverageRate, startPrice, symbol],
  );

  const [fee, feeError] = useFeeRate(symbol, tradeAPI, market);
  const profitPerGrid = useProfitPerGrid(gridType, top, bottom, count, fee);
  const debtRemoteAvailable = useAvailableLoan(tradeAPI, debtCoin);
  const { debtRate, liquidationBar } = useLoanTerms(tradeAPI, symbol, debtCoin);
  const planned = { ...form, earnCoin, fee, leverage: String(leverageRate) };
  const minInvest = useMinInvestment(planned, { market, tradeAPI, refreshKey });

  const earnPrecision = decimalsOf(earnCoin, symbol);
  const earnAvailable = earnCoin === symbol.quote ? form.quoteAvailable : form.baseAvailable;
  // With leverage 3, a balance of 100 USDT allows a debt of 200 and a total of 300, so the slider
  // also covers borrowed coins. For a loan the total stays the user's balance: a pledge of 1 BTC
  // at rate 0.5 and price 20000 allows a debt of 10000 USDT.
  const { debtAvailable, totalAvailable } = borrowedAvailable(earnAvailable, grid);
  const [invest, investPercent] = TextAndSliderSyncTool.useGridInvestAndInvestPercent(
    investment.source,
    investment.investText,
    investment.slider,
    totalAvailable,
    earnPrecision,
  );
  const ladder = usePriceLadder(top, bottom, count, gridType);
  const liquidationPrice = useMemo(
    () => liquidationPriceOf({ ladder, trend, invest, liquidationBar }, grid),
    [ladder, trend, invest, liquidationBar, grid],
  );

  // The form comes first, so that the values calculated here replace its fields of the same name.
  return {
    ...form,
    earnCoin,
    earnCoinDisplay,
    earnPrecision,
    earnAvailable,
    debtCoin,
    debtCoinDisplay: debtsQuote ? symbol.quote : symbol.baseDisplay,
    debtPrecision: decimalsOf(debtCoin, symbol),
    debtAvailable,
    debtRemoteAvailable,
    totalAvailable,
    invest,
    investPercent,
    ...splitInvest(invest, grid),
    investState: investStateOf(invest, minInvest, totalAvailable),
    minInvest,
    fee,
    calculateFee: fee,
    feeError,
    profitPerGrid,
    debt_rate: debtRate,
    liquidation_bar: liquidationBar,
    liquidation_price: liquidationPrice,
    isLiquidationPriceLoading: liquidationBar === '',
    emptyErrors: [
      ...checkRequiredParamsEmpty(top, bottom, count),
      ...emptyFields({ [isLoan ? 'trade_pledge_invest' : 'trade_leverage_invest']: invest }),
    ],
  };
}

function getCreateOrderRequest(userParams: LeverageUserParams, str: Str): GridProParam {
  const block = checkCommonParamsByLocal(userParams, str);
  const { trend, top, bottom, triggerPrice, currentPrice } = userParams;
  // Rejects a start price beyond one end of the range (the top for long grids, the bottom for short
  // ones): there the grid could not trade the coins that it borrows.
  const startPrice = new SafeDecimal(startPriceOf(triggerPrice, currentPrice));
  // The border itself is rejected too: a long grid with the top 110 fails at a start price of 110
  // and passes at 109.
  const isOutside =
    trend === GRID_TREND.long
      ? startPrice.greaterThanOrEqualTo(top)
      : startPrice.lessThanOrEqualTo(bottom);
  if (isOutside) {
    throw isNonZeroNumber(triggerPrice)
      ? str('grid_error_triggle_price_not_in_range')
      : str('grid_error_current_price_not_in_range');
  }
  checkLeveragedStopLoss(userParams, str);

  const { earnCoin, earnInvest, earnPrecision, symbol, leverageRate } = userParams;
  // The borrowed coins are not part of the amount: 300 USDT at leverage 3 are sent as 100 quote
  // coins and 0 base coins, next to the leverage.
  const own = NumberCommonUtils.formatterDecimalToStr(earnInvest, earnPrecision);
  return {
    ...block,
    leverage: String(leverageRate),
    base_total_investment: earnCoin === symbol.base ? own : '0',
    quote_total_investment: earnCoin === symbol.base ? '0' : own,
  };
}

/** The grids that trade with borrowed coins, on leverage or against a pledge. */
export const GridLeverageProcessor = {
  useLeverageRates,
  useUserParams,
  getCreateOrderRequest,
} as const;
