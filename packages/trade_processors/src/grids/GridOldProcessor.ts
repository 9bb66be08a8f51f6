/*
 * Prepares the form values and the create request of grids whose investment is a quantity per
 * grid. The hook takes the balances and the fee from its caller, adds the balance that the grid
 * requires, and fills the fields that such a grid has no input for with fixed values, so that the
 * result still fits the common form type. The request builder reads that result back as numbers,
 * checks the balance first and the profit second, and throws the first error it finds.
 */
import {
  checkMarketSupportStopLoss,
  decimalText,
  type ExchangeSymbol,
  type FormFigure,
  GRID_TREND,
  GRID_TYPE,
  type GridParam,
  isNonZeroNumber,
  NumberCommonUtils,
  SafeDecimal,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import { getMinAmount } from '../shared/orderLimits';
import { checkFee, checkProfitPerGrid, checkRequiredParamsEmpty } from './gridChecks';
import { useTotalBalance } from './old/balanceTexts';
import { checkBalanceEnoughRequest } from './old/checkBalanceEnoughRequest';
import { useRequiredBalance } from './old/useRequiredBalance';
import { useProfitPerGrid } from './profitPerGrid';
import type { UserParams } from './UserParams';

const { formatterDecimalToStr } = NumberCommonUtils;

/**
 * Replaces the bot type of the newer grids with that of the old request, and adds what the balance
 * check reports.
 */
export interface OldGridUserParams extends Omit<UserParams, 'botType'> {
  botType: GridParam['type'];
  requiredBalance: string;
  requiredBalanceDesc: string;
  requiredBalanceLoading: boolean;
  requiredBalanceError: string;
  supportStopLost: boolean;
}

const numberOf = (text: string) => new SafeDecimal(text).toNumber();

function useUserParams(
  top: string,
  bottom: string,
  count: string,
  /** The quantity of each grid, in base coins. */
  invest: string,
  baseBalance: number,
  quoteBalance: number,
  stopLostPrice: string,
  /** The trading fee as a fraction: 0.01 is 1 %. */
  fee: FormFigure,
  latestPrice: string,
  symbol: ExchangeSymbol,
  market: string,
  tradeAPI: Pick<TradeAPIImpl, 'checkGridRequireBalance' | 'getSymbol'>,
  botType: GridParam['type'],
  str: Str,
): OldGridUserParams {
  const profitPerGrid = useProfitPerGrid(GRID_TYPE.arithmetic, top, bottom, count, fee);
  const total = useTotalBalance(baseBalance, quoteBalance, latestPrice);
  const [requiredBalance, requiredBalanceDesc, requiredBalanceLoading, requiredBalanceError] =
    useRequiredBalance(
      symbol,
      baseBalance,
      quoteBalance,
      numberOf(top),
      numberOf(bottom),
      numberOf(invest),
      numberOf(count),
      numberOf(latestPrice),
      tradeAPI,
      market,
      str,
    );

  // The minimum quantity is taken at the lowest price of the range. Without a bottom price there
  // is no minimum, and `minInvest` is "".
  const minAmount = bottom ? getMinAmount(symbol, bottom) : undefined;
  const minInvest = minAmount ? decimalText(minAmount) : '';
  // An empty quantity does not count as too small; it is reported through `emptyErrors` instead.
  const isSmall = invest !== '' && new SafeDecimal(invest).lessThan(minInvest);
  const emptyErrors = checkRequiredParamsEmpty(top, bottom, count);
  // Zero counts as missing, just like an empty field.
  if (!isNonZeroNumber(invest)) emptyErrors.push('trade_grid_per_volume');

  // `useAllCoins` is true because `invest` is the quantity of one grid here. The grid is always
  // long with equal steps, and `feeError` is empty because the caller supplies the fee.
  return {
    botType,
    top,
    bottom,
    count,
    invest,
    investPercent: 0,
    profitPerGrid,
    minInvest,
    investState: { state: isSmall ? 'small' : 'normal', min: minInvest, max: '' },
    baseAvailable: formatterDecimalToStr(baseBalance, symbol.amount),
    quoteAvailable: formatterDecimalToStr(quoteBalance, symbol.precision),
    totalAvailable: formatterDecimalToStr(total, symbol.precision),
    requiredBalance,
    requiredBalanceDesc,
    requiredBalanceLoading,
    requiredBalanceError,
    stopLostPrice,
    supportStopLost: checkMarketSupportStopLoss(market),
    takeProfitPrice: '',
    triggerPrice: '',
    openPriceLimit: '',
    fee,
    calculateFee: fee,
    feeError: '',
    currentPrice: latestPrice,
    symbol,
    emptyErrors,
    gridType: GRID_TYPE.arithmetic,
    trend: GRID_TREND.long,
    earnCoin: symbol.base,
    earnCoinDisplay: symbol.baseDisplay,
    earnPrecision: symbol.amount,
    useAllCoins: true,
    needBase: '',
    needQuote: '',
  };
}

/** Refuses a grid that loses money with each trade, or might, because the fee is unknown. */
function checkProfit(params: Pick<UserParams, 'feeError' | 'profitPerGrid'>, str: Str): void {
  // The fee is checked first, so that an unknown fee is reported as such and not as a lack of
  // profit.
  checkFee(params, str);
  checkProfitPerGrid(params, str);
}

function getCreateOrderRequest(userParams: OldGridUserParams, str: Str): GridParam {
  const { top, bottom, count, invest, stopLostPrice, fee, symbol, botType } = userParams;
  // This check returns its error instead of throwing it. It gets the balances as the form shows
  // them, already written with the decimals of the pair.
  const error = checkBalanceEnoughRequest(
    numberOf(top),
    numberOf(bottom),
    numberOf(invest),
    numberOf(count),
    numberOf(userParams.baseAvailable),
    numberOf(userParams.quoteAvailable),
    str,
    numberOf(stopLostPrice),
    numberOf(userParams.minInvest),
    numberOf(userParams.currentPrice),
  );
  if (error) throw error;
  checkProfit(userParams, str);
  // `amount` is the quantity of one grid and `number` the count. A stop price of zero is sent as
  // "", and a fee that is zero or not set is left out of the request.
  return {
    base: symbol.base,
    quote: symbol.quote,
    type: botType,
    high: top,
    low: bottom,
    stop: isNonZeroNumber(stopLostPrice) ? stopLostPrice : '',
    amount: invest,
    number: count,
    ...(isNonZeroNumber(fee) && { feeRate: fee }),
  };
}

/**
 * The first generation of grid bots. The user enters the quantity that each grid trades, not the
 * whole investment.
 */
export const GridOldProcessor = { useUserParams, getCreateOrderRequest, checkProfit } as const;
