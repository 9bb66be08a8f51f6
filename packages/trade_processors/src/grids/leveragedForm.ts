import type { ExchangeSymbol, GRID_TREND, GRID_TYPE, GridProParam } from '@kestrelvane/trade_lib';
import type { EditSource } from '../shared/InvestState';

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
