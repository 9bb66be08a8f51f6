import {
  decimalText,
  type ExchangeOrderType,
  type ExchangeSymbol,
  isNonZeroNumber,
  NumberCommonUtils,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import { priceOrNone } from '../grids/stopPrices';
import { type FeeQueries, useFeeRate } from '../grids/useFeeRate';
import { emptyFields } from '../shared/emptyFields';
import type { EditSource, InvestState } from '../shared/InvestState';
import { TextAndSliderSyncTool } from '../textAndSlider/TextAndSliderSyncTool';
import { rateRangeError } from './IGTradeUtils';
import { type IGBalanceQuery, useMinInvest } from './infinityService';

const { formatterDecimalToStr } = NumberCommonUtils;

/**
 * The values that the form of an infinity grid shows and checks. Amounts, prices and rates are
 * decimal texts.
 */
export interface InfinityGridParams {
  low: string;
  investText: string;
  investPercent: number | undefined;
  stopLostPrice: string;
  takeProfitPrice: string;
  /** The profit of each grid as a fraction: 0.01 is 1 %. */
  profitRatePerGrid: string;
  minInvest: string;
  minInvestLoading: boolean;
  minInvestError: unknown;
  currentPrice: string | number;
  baseAvaliable: string;
  quoteAvaliable: string;
  /** The maximum investment, in the quote coin. */
  totalAvaliable: string;
  investState: InvestState;
  investCoinType: 'quote' | 'both';
  botType: ExchangeOrderType;
  emptyErrors: string[];
  symbol: ExchangeSymbol;
  /** The fee rate as a fraction; "" until it is known. */
  feeRate: string;
  /** The reason for a missing fee rate; "" once the rate is known. */
  feeError: string;
  balanceDisplay: string;
  balanceDescDisplay: string;
}

/**
 * Like `investStateOf`, except that an investment that is both too small and too large counts as
 * small.
 */
function stateOf(invest: string, min: string, max: string): InvestState['state'] {
  if (!isNonZeroNumber(invest)) return 'normal';
  if (isNonZeroNumber(min) && new SafeDecimal(invest).lessThan(min)) return 'small';
  return new SafeDecimal(invest).greaterThan(max) ? 'large' : 'normal';
}

function useUserParams(
  low: string,
  investInput: string,
  stopLostPrice: string,
  takeProfitPrice: string,
  slider: number,
  source: EditSource,
  profitRatePerGrid: string,
  baseBalance: number,
  quoteBalance: number,
  investCoinType: 'quote' | 'both',
  currentPrice: string | number,
  symbol: ExchangeSymbol,
  market: string,
  tradeAPI: FeeQueries & IGBalanceQuery,
  botType: ExchangeOrderType,
  /** When this value changes, the minimum investment is fetched again. */
  refreshKey?: unknown,
): InfinityGridParams {
  const { quote, baseDisplay, amount, precision } = symbol;
  const baseAvaliable = formatterDecimalToStr(baseBalance, amount);
  const quoteAvaliable = formatterDecimalToStr(quoteBalance, precision);
  const usesBoth = investCoinType === 'both';
  const totalAvaliable = usesBoth
    ? formatterDecimalToStr(
        new SafeDecimal(baseBalance).mul(currentPrice).plus(quoteBalance),
        precision,
      )
    : quoteAvaliable;

  const [feeRate, feeError] = useFeeRate(symbol, tradeAPI, market, 'maker');
  const [investText, investPercent] = TextAndSliderSyncTool.useGridInvestAndInvestPercent(
    source,
    investInput,
    slider,
    totalAvaliable,
    precision,
  );
  const rate = new SafeDecimal(profitRatePerGrid).toNumber();
  const [minimum, minInvestLoading, minInvestError] = useMinInvest(
    symbol,
    low,
    rate,
    tradeAPI,
    market,
    refreshKey,
  );
  const minInvest = decimalText(minimum);

  return {
    low,
    investText,
    investPercent,
    stopLostPrice: priceOrNone(stopLostPrice),
    takeProfitPrice: priceOrNone(takeProfitPrice),
    profitRatePerGrid,
    minInvest,
    minInvestLoading,
    minInvestError,
    currentPrice,
    baseAvaliable,
    quoteAvaliable,
    totalAvaliable,
    investState: {
      state: stateOf(investText, minInvest, totalAvaliable),
      min: minInvest,
      max: totalAvaliable,
    },
    investCoinType,
    botType,
    emptyErrors: emptyFields({
      trade_lower_price: low,
      grid_profit_per_grid: profitRatePerGrid,
      trade_investment: investText,
    }),
    symbol,
    feeRate: String(feeRate),
    feeError,
    balanceDisplay: `= ${totalAvaliable} ${quote}`,
    balanceDescDisplay: usesBoth
      ? `(${baseAvaliable}${baseDisplay}+${quoteAvaliable}${quote})`
      : '',
  };
}

/** Returns the user's message for the first check of the form that fails; "" when all pass. */
function checkLocalError(params: InfinityGridParams, str: Str): string {
  const { low, stopLostPrice, takeProfitPrice, currentPrice, investState, symbol } = params;
  const { profitRatePerGrid, feeRate, feeError } = params;
  if (params.emptyErrors.length > 0) return str('trade_params_not_fill_enough');
  if (investState.state === 'small') {
    return str('trade_error_low_amount', { amount: `${investState.min} ${symbol.quote}` });
  }
  if (investState.state === 'large') return str('not_enough_balance');
  if (takeProfitPrice && new SafeDecimal(takeProfitPrice).lessThanOrEqualTo(currentPrice)) {
    return str('grid_bullish_take_profit_error_current_price');
  }
  if (stopLostPrice) {
    const stop = new SafeDecimal(stopLostPrice);
    if (stop.greaterThanOrEqualTo(low)) return str('grid_bullish_stop_loss_error');
    if (stop.greaterThanOrEqualTo(currentPrice)) {
      return str('grid_bullish_stop_loss_error_current_price');
    }
  }
  // Rejects the form while the fee is unknown: each trade might cost more than it earns.
  if (feeError) return str('trade_error_query_fee', { error: str(feeError) });
  return rateRangeError(profitRatePerGrid, feeRate, str) ?? '';
}

/**
 * Infinity grids: a lowest price and a profit per grid, without a highest price. The form builds
 * the request from the service's own balance check.
 */
export const GridInfinityProcessor = { useUserParams, checkLocalError } as const;
