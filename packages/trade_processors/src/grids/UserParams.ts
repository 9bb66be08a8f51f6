import type {
  ExchangeSymbol,
  FormFigure,
  GRID_TREND,
  GRID_TYPE,
  GridProParam,
} from '@kestrelvane/trade_lib';
import type { InvestState } from '../shared/InvestState';

/**
 * The values that a grid form shows and sends: the user's inputs, and the values calculated from them.
 * Amounts and prices are decimal texts, "" when not set or not known yet.
 */
export interface UserParams {
  botType: GridProParam['type'];
  top: string;
  bottom: string;
  /** The number of price lines at which the grid places orders. */
  count: string;
  gridType: GRID_TYPE;
  trend: GRID_TREND;
  /** The coin in which the investment is given: one of the pair's two. */
  earnCoin: string;
  earnCoinDisplay: string;
  /** The base quantity of one grid with `useAllCoins`, otherwise the whole investment. */
  invest: string;
  /** The slider's new position, from 0 to 1; absent while it stays where the user put it. */
  investPercent?: number;
  baseAvailable: string;
  quoteAvailable: string;
  /** Whether the bot invests both coins, with a fixed quantity for each grid. */
  useAllCoins: boolean;
  triggerPrice: string;
  stopLostPrice: string;
  takeProfitPrice: string;
  currentPrice: string;
  symbol: ExchangeSymbol;
  /** How far the price of the first orders may lie from the start price, as a fraction. */
  openPriceLimit: string;
  fee: FormFigure;
  /**
   * The fee with which the minimum investment is calculated: `fee`, or 0 while that of futures is
   * unknown.
   */
  calculateFee: FormFigure;
  /**
   * Why the fee is missing: "not back" while it is loading, a message id after a failure, and ""
   * once the fee is known.
   */
  feeError: string;
  /** Message ids of the required fields that are empty. */
  emptyErrors: string[];
  investState: InvestState;
  minInvest: string;
  /**
   * The profits of the grids as fractions: the smallest and the largest for equal steps, a single
   * one for equal ratios.
   */
  profitPerGrid?: number[];
  totalAvailable: string;
  earnPrecision: number;
  needBase: string;
  needQuote: string;
  maxGrids?: number;
}
