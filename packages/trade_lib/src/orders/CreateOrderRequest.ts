import type {
  ExchangeOrderSide,
  GRID_TREND,
  GRID_TYPE,
  SmartRebalanceSubType,
  SmartTradeType,
} from '../enums/tradeEnums';
import type { ExchangeSymbol } from '../pairs/exchangeSymbols';

/** A number from a form: decimal text or a number. It is sent unchanged. */
export type FormFigure = string | number;
/** A number from a form field that the user may leave empty. */
export type OptionalFigure = FormFigure | null;

export interface CustomParam {
  base: string;
  quote: string;
  side: ExchangeOrderSide;
  /** The type of the order or bot; "limit" for a manual order. */
  type: string;
  price: FormFigure;
  amount: FormFigure;
}

interface MarketParam {
  type: 'market';
  base: string;
  quote: string;
  side: ExchangeOrderSide;
  /** For a sale: the amount of base coins to sell. */
  amount?: OptionalFigure;
  /** For a purchase: the amount of quote coins to spend. */
  spending?: OptionalFigure;
}

export interface StopLimitParam {
  stop: FormFigure;
  limit: FormFigure;
  /**
   * The order that the bot places when the price reaches `stop`. Its `price` is the market price
   * when the form was sent.
   */
  customParam: CustomParam;
}

export interface STProParams {
  type: 'stop_limit_pro';
  base: string;
  quote: string;
  conditionType: string;
  side: ExchangeOrderSide;
  condition: FormFigure;
  condition_direction: FormFigure;
  price: FormFigure;
  amount?: OptionalFigure;
  quantity?: OptionalFigure;
}

export interface SmartTradeParams {
  type: 'smart_trade';
  base: string;
  quote: string;
  smart_type: SmartTradeType;
  buy: FormFigure;
  trigger: FormFigure;
  amount: FormFigure;
  /** A fraction: 0.01 is 1 %. So is `trailing_buy_percent`. */
  trailing_percentage: FormFigure;
  loss_stop: FormFigure;
  trailing_buy_percent?: OptionalFigure;
  trigger_profit_percent?: OptionalFigure;
  stop_loss_percent?: OptionalFigure;
}

export interface GridParam {
  type: 'grid';
  base: string;
  quote: string;
  high: FormFigure;
  low: FormFigure;
  /** The number of grid prices, including `low` and `high`. */
  number: FormFigure;
  /** The amount of base coins that each order of the grid buys or sells. */
  amount: FormFigure;
  /** The stop-loss price of the grid. */
  stop: FormFigure;
  feeRate?: OptionalFigure;
  feeRateToExchange?: boolean;
  /** Whether the user creates this grid to complete one of the tasks for new users. */
  userFirstOrder?: boolean;
}

export interface GridProParam {
  type:
    | 'grid_v3'
    | 'grid_pro'
    | 'grid_classic'
    | 'short_grid'
    | 'loan_grid'
    | 'leverage_grid'
    | 'short_leverage_grid'
    | 'future_grid';
  base: string;
  quote: string;
  top: FormFigure;
  bottom: FormFigure;
  /** The number of grid prices, including `bottom` and `top`. */
  row: FormFigure;
  grid_type: GRID_TYPE;
  earn_coin: string;
  trend: GRID_TREND;
  base_total_investment?: OptionalFigure;
  quote_total_investment?: OptionalFigure;
  open_position_buy_limit?: OptionalFigure;
  open_position_sell_limit?: OptionalFigure;
  loss_stop?: OptionalFigure;
  profit_stop?: OptionalFigure;
  condition?: OptionalFigure;
  condition_direction?: OptionalFigure;
  leverage?: OptionalFigure;
  per_volume?: OptionalFigure;
  open_price?: OptionalFigure;
  userFirstOrder?: boolean;
}

export interface SmartRebalanceParam {
  type: 'smart_rebalance';
  quote: string;
  portfolio: readonly object[];
  subType: SmartRebalanceSubType;
  investment: FormFigure;
  rebalance_enabled: boolean;
  rebalance_trigger_type: string;
  rebalance_param: unknown;
  index_id?: FormFigure;
}

export interface TrailingStopLimitParam {
  type: 'trailing_stop' | 'trailing_sell';
  base: string;
  quote: string;
  /** Buy price; "0" for a trailing sale, which buys nothing. */
  buy: FormFigure;
  trigger: FormFigure;
  /** A fraction: 0.01 is 1 %. */
  trailing_percentage: FormFigure;
  amount: FormFigure;
  loss_stop: FormFigure;
  /** The latest price, for the check against the pair's limits; never sent. */
  tickerPrice?: FormFigure;
}

export interface AIPParam {
  type: 'aip';
  base: string;
  quote: string;
  /** The sum to spend with each purchase. */
  per_volume: FormFigure;
  /** The time between two purchases, in seconds. */
  interval: FormFigure;
}

export interface TWAPParam {
  type: 'twap';
  base: string;
  quote: string;
  total_volume: FormFigure;
  total_times: FormFigure;
  side: ExchangeOrderSide;
  /** The time between two trades, in seconds. */
  interval?: FormFigure;
}

export interface IGParam {
  type: 'ig';
  base: string;
  quote: string;
  invest: FormFigure;
  /** The part of the investment for which the bot holds base coins at the start. */
  invest_allocate: FormFigure;
  bottom: FormFigure;
  /** The profit of each grid step, as a fraction. */
  rate: FormFigure;
  profit_stop?: OptionalFigure;
  loss_stop?: OptionalFigure;
  invest_coin?: string | null;
}

export interface FSAParams {
  type: 'fsa';
  spotExchange: string;
  spotBase: string;
  spotQuote: string;
  swapExchange: string;
  swap_key_id: string;
  swapBase: string;
  swapQuote: string;
  investment: FormFigure;
  leverage: FormFigure;
  direction: FormFigure;
  price_diff_limit: FormFigure;
  price_ratio?: OptionalFigure;
}

export interface CMFSAParams {
  type: 'cm_fsa';
  base: string;
  quote: string;
  swap_exchange: string;
  swap_key_id: string;
  swap_base: string;
  swap_quote: string;
  investment: FormFigure;
  open_price_diff_limit: FormFigure;
}

/** A request for one new order or bot: common fields, and exactly one of the parameter records. */
export interface CreateOrderRequest {
  note?: string | null;
  copyFrom?: string | null;
  copyType?: string | null;
  /** True if the user has read the warning about the pair and still wants the grid. */
  ignore_state?: boolean | null;
  /**
   * Whether to check the order against the pair's limits first. Only false and null turn the check
   * off.
   */
  filter?: boolean | null;
  /**
   * The pair, if the caller has it: the check against the pair's limits then needn't load it. Don't
   * set it for a bot whose amount `figuresOf` (`market/orderLimits`) doesn't know: the check takes
   * the amount for 0, and rejects the bot.
   */
  symbolInfo?: ExchangeSymbol;

  customParam?: CustomParam;
  marketParam?: MarketParam;
  stopLimitParam?: StopLimitParam;
  STProParams?: STProParams;
  smartTradeParams?: SmartTradeParams;
  gridParam?: GridParam;
  gridProParam?: GridProParam;
  smartRebalance?: SmartRebalanceParam;
  trailingStopLimitParam?: TrailingStopLimitParam;
  aipParam?: AIPParam;
  twapParam?: TWAPParam;
  igParam?: IGParam;
  fsaParams?: FSAParams;
  cm_fsaParams?: CMFSAParams;
}

export interface CreateOrderResult {
  /** The status code that the bot service sends for a new bot; 0 for a manual order. */
  status?: number | string;
  orderId: string;
  orderData: unknown;
}
