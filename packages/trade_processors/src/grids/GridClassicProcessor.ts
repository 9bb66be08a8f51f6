import type {
  ExchangeSymbol,
  GRID_TREND,
  GRID_TYPE,
  GridProParam,
  TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import type { EditSource, UserParams } from './UserParams';

export type ClassicGridInputs = [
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
  tradeAPI: TradeAPIImpl,
  botType: GridProParam['type'],
  source: EditSource,
  openPriceLimit: string,
  /** Another value makes the service tell the minimum again. */
  refreshKey?: unknown,
];

function useUserParams(
  ...[
    earnCoin,
    earnCoinDisplay,
    trend,
    top,
    bottom,
    count,
    invest,
    ,
    gridType,
    maxGrids,
    baseAvailable,
    quoteAvailable,
    useAllCoins,
    triggerPrice,
    stopLostPrice,
    takeProfitPrice,
    currentPrice,
    symbol,
    ,
    ,
    botType,
    ,
    openPriceLimit,
  ]: ClassicGridInputs
): UserParams {
  return {
    earnCoin,
    earnCoinDisplay,
    trend,
    top,
    bottom,
    count,
    invest,
    gridType,
    maxGrids,
    baseAvailable,
    quoteAvailable,
    useAllCoins,
    triggerPrice,
    stopLostPrice,
    takeProfitPrice,
    currentPrice,
    symbol,
    botType,
    openPriceLimit,
    fee: '',
    calculateFee: '',
    feeError: 'not back',
    emptyErrors: [],
    investState: { state: 'normal', min: '', max: '' },
    minInvest: '',
    totalAvailable: '',
    earnPrecision: 0,
    needBase: '',
    needQuote: '',
  };
}

function getCreateOrderRequest(_userParams: UserParams, str: Str): GridProParam {
  throw str('trade_params_not_fill_enough');
}

const calculateBasePercentage = (_userParams: UserParams): string => '0';

/** The grids that invest the user's own coins. */
export const GridClassicProcessor = {
  useUserParams,
  getCreateOrderRequest,
  calculateBasePercentage,
} as const;
