import type { ExchangeSymbol, GRID_TREND, GRID_TYPE, GridProParam } from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import type { EditSource } from '../shared/InvestState';
import { checkStopLossBeforeLiquidation, priceOrNone } from './stopPrices';
import type { UserParams } from './UserParams';

/** Sorts a form's inputs into named groups. The processors return the values of `form` unchanged. */
export function readLeveragedForm<API>(
  trend: GRID_TREND,
  top: string,
  bottom: string,
  count: string,
  investText: string,
  slider: number,
  gridType: GRID_TYPE,
  baseAvailable: string,
  quoteAvailable: string,
  triggerPrice: string,
  stopLostPrice: string,
  takeProfitPrice: string,
  currentPrice: string,
  symbol: ExchangeSymbol,
  market: string,
  tradeAPI: API,
  botType: GridProParam['type'],
  leverageRate: number,
  source: EditSource,
  openPriceLimit: string,
  /** When this value changes, the minimum investment is fetched again. */
  refreshKey?: unknown,
) {
  const range = { top, bottom, count, gridType };
  const available = { baseAvailable, quoteAvailable };
  const prices = { triggerPrice, stopLostPrice, takeProfitPrice, currentPrice, openPriceLimit };
  return {
    form: {
      botType,
      trend,
      symbol,
      leverageRate,
      ...range,
      ...available,
      ...prices,
      useAllCoins: false,
      needBase: '',
      needQuote: '',
    },
    investment: { investText, slider, source },
    market,
    tradeAPI,
    refreshKey,
  };
}

/**
 * The inputs that all forms for leveraged grids have in common. `API` is the type of the object
 * that sends the form's requests.
 */
export type LeveragedFormInputs<API> = Parameters<typeof readLeveragedForm<API>>;

/** The values that only the forms for leveraged grids show and send. */
export interface LeveragedUserParams extends UserParams {
  /** The estimated liquidation price; "" when there is none, or when it isn't known. */
  liquidation_price: string;
  /** Whether the terms are still loading from which `liquidation_price` is calculated. */
  isLiquidationPriceLoading: boolean;
}

/** Throws the user's message if the grid could be liquidated before it reaches its stop loss. */
export function checkLeveragedStopLoss(params: LeveragedUserParams, str: Str): void {
  const { trend, symbol, liquidation_price: liquidationPrice } = params;
  const stopLoss = priceOrNone(params.stopLostPrice);
  if (stopLoss && params.isLiquidationPriceLoading) throw str('grid_liquidation_price_loading');
  checkStopLossBeforeLiquidation(stopLoss, { trend, quote: symbol.quote, liquidationPrice }, str);
}
