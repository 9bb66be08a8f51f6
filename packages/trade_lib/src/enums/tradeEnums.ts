/**
 * The values that the trade services use. Servers send and accept them exactly as written here,
 * with these hyphens and capitals. Records keep whatever the server sent, so a field may also
 * contain a value that isn't listed here.
 */
export { ApiKeyFutureType } from './hostEnums';

type ValueOf<T> = T[keyof T];

/** Every kind of order and bot, as `kv_order_type` names it. */
export const ExchangeOrderType = {
  limit: 'limit',
  market: 'market',
  stopLimit: 'stop-limit',
  grid: 'grid',
  ig: 'ig',
  trailingStop: 'trailing_stop',
  aip: 'aip',
  twap: 'twap',
  gridV3: 'grid_v3',
  gridPro: 'grid_pro',
  gridClassic: 'grid_classic',
  gridLoan: 'loan_grid',
  gridShort: 'short_grid',
  gridLeverage: 'leverage_grid',
  gridFuture: 'future_grid',
  gridLeverageShort: 'short_leverage_grid',
  SL_Pro: 'stop_limit_pro',
  smartTrade: 'smart_trade',
  trailingBuy: 'trailing_buy',
  trailingSell: 'trailing_sell',
  fsa: 'fsa',
  cm_fsa: 'cm_fsa',
  SR: 'smart_rebalance',
} as const;
export type ExchangeOrderType = ValueOf<typeof ExchangeOrderType>;

/** Every kind of bot; the other two types are manual orders. */
export type BotType = Exclude<ExchangeOrderType, 'limit' | 'market'>;

/** The values of `ExchangeOrderType` under the names that the order screens use. */
export const OrderTypeDesc = {
  LIMIT: 'limit',
  MARKET: 'market',
  STOP_LIMIT: 'stop-limit',
  GRID: 'grid',
  IG: 'ig',
  TRAILING_STOP_LIMIT: 'trailing_stop',
  AIP: 'aip',
  TWAP: 'twap',
  GRID_V3: 'grid_v3',
  GRID_PRO: 'grid_pro',
  GRID_CLASSIC: 'grid_classic',
  GRID_LOAN: 'loan_grid',
  GRID_SHORT: 'short_grid',
  GRID_LEVERAGE: 'leverage_grid',
  GRID_FUTURE: 'future_grid',
  GRID_LEVERAGE_SHORT: 'short_leverage_grid',
  SL_PRO: 'stop_limit_pro',
  SMART_TRADE: 'smart_trade',
  FSA: 'fsa',
  SR: 'smart_rebalance',
} as const;
export type OrderTypeDesc = ValueOf<typeof OrderTypeDesc>;

export const ExchangeOrderSide = {
  buy: 'buy',
  sell: 'sell',
} as const;
export type ExchangeOrderSide = ValueOf<typeof ExchangeOrderSide>;

/** The state of an order, which the library derives from the server's state. */
export const ExchangeOrderStatus = {
  submitted: 'submitted',
  filled: 'filled',
  partialFilled: 'partial_filled',
  canceled: 'canceled',
  canceling: 'canceling',
  closed: 'closed',
} as const;
export type ExchangeOrderStatus = ValueOf<typeof ExchangeOrderStatus>;

/** A running bot's state on the server. All but `running` and `canceled` are temporary. */
export const OrderInnerStatus = {
  prepare: 'prepare',
  lockCurrency: 'lock_currency',
  conditionLock: 'condition_lock',
  assetsAllocation: 'assets_allocation',
  feeAllocation: 'fee_allocation',
  openPosition: 'open_position',
  initGrid: 'init_grid',
  running: 'running',
  liquidating: 'liquidating',
  destroyGrid: 'destroy_grid',
  assetsDeallocation: 'assets_deallocation',
  closePosition: 'close_position',
  unlockCurrency: 'unlock_currency',
  canceled: 'canceled',
  validateGrid: 'validate_grid',
  checkPosition: 'check_position',
  cleanUp: 'clean_up',
  validate: 'validate',
  createOrder: 'create_order',
  checking: 'checking',
  closed: 'closed',
  destroyOrder: 'destroy_order',
  stateCheckBalance: 'state_check_balance',
  stateAllocateStrategy: 'state_allocate_strategy',
  stateLockAmountStrategy: 'state_lock_amount_strategy',
  stateMarketBuy: 'state_market_buy',
  stateMarketBuying: 'state_market_buying',
  stateCheckTriggerPrice: 'state_check_trigger_price',
  stateStopPriceTest: 'state_stop_price_test',
  stateMarketSell: 'state_market_sell',
  stateMarketSelling: 'state_market_selling',
  stateClearStrategy: 'state_clear_strategy',
  stateCanceling: 'state_canceling',
  initialize: 'initialize',
  adjustPosition: 'adjust_position',
  adjustAssets: 'adjust_assets',
  changeMargin: 'change_margin',
  retrieveData: 'retrieve_data',
  deduct: 'deduct',
  init: 'init',
  preCanceling: 'pre-cancel',
  adjustInvestment: 'adjust_investment',
  destroyStrategy: 'destroy_strategy',
} as const;
export type OrderInnerStatus = ValueOf<typeof OrderInnerStatus>;

export const FsaTaskType = {
  addPosition: 'add_position',
  reducePosition: 'reduce_position',
  cancel: 'cancel',
  reduceLeverage: 'reduce_leverage',
} as const;
export type FsaTaskType = ValueOf<typeof FsaTaskType>;

/** The steps in which an arbitrage bot reduces its leverage. */
export const FsaTaskStatus = {
  adjustPosition: 'adjust_position',
  unlockSpot: 'unlock_spot',
  transferToSwap: 'transfer_to_swap',
  adjustPosition2: 'adjust_position_2',
  chargeToMargin: 'charge_to_margin',
} as const;
export type FsaTaskStatus = ValueOf<typeof FsaTaskStatus>;

/** How the prices of a grid are spaced. */
export const GRID_TYPE = {
  arithmetic: 'arithmetic',
  geometric: 'geometric',
} as const;
export type GRID_TYPE = ValueOf<typeof GRID_TYPE>;

export const GRID_TREND = {
  long: 'long',
  short: 'short',
} as const;
export type GRID_TREND = ValueOf<typeof GRID_TREND>;

export const SmartTradeType = {
  smart_trade_sell_only: 'smart_trade_sell_only',
  smart_trade_buy_only: 'smart_trade_buy_only',
  smart_trade: 'smart_trade',
} as const;
export type SmartTradeType = ValueOf<typeof SmartTradeType>;

export const SmartRebalanceMode = {
  periodic: 'periodic',
  threshold: 'threshold',
} as const;
export type SmartRebalanceMode = ValueOf<typeof SmartRebalanceMode>;

export const SmartRebalanceSubType = {
  double_coins: 'double_coins',
  multi_coins: 'multi_coins',
} as const;
export type SmartRebalanceSubType = ValueOf<typeof SmartRebalanceSubType>;

export const SRRecordType = {
  rebalance: 'rebalance',
  adjustInvestmentIn: 'adjust_investment_in',
  adjustInvestmentOut: 'adjust_investment_out',
  updatePortfolio: 'update_portfolio',
} as const;
export type SRRecordType = ValueOf<typeof SRRecordType>;

export const SRRecordStatus = {
  done: 'done',
  skipped: 'skipped',
} as const;
export type SRRecordStatus = ValueOf<typeof SRRecordStatus>;

/** What a transfer moves into or out of a running bot. */
export const TransferType = {
  profit: 'profit',
  margin: 'margin',
  investment: 'investment',
} as const;
export type TransferType = ValueOf<typeof TransferType>;

/** The account that a balance lies in. */
export const BALANCE_TYPE = {
  TRADE: 'trade',
  FUND: 'fund',
  DEBT: 'debt',
  SWAP: 'swap',
  FUTURE: 'future',
} as const;
export type BALANCE_TYPE = ValueOf<typeof BALANCE_TYPE>;

/** Whether a coin can be moved between the spot and the futures account. */
export const CoinTransferStatus = {
  enabled: 'ENABLED',
  disabled: 'DISABLED',
  maintenance: 'MAINTENANCE',
} as const;
export type CoinTransferStatus = ValueOf<typeof CoinTransferStatus>;

export const DepositRecordStatus = {
  NOTIFIED: 'NOTIFIED',
  RECEIVED: 'RECEIVED',
  CONFIRMED: 'CONFIRMED',
  ABNORMAL: 'ABNORMAL',
} as const;
export type DepositRecordStatus = ValueOf<typeof DepositRecordStatus>;

export const WithdrawRecordStatus = {
  APPLIED: 'APPLIED',
  APPROVED: 'APPROVED',
  SHORTAGE: 'SHORTAGE',
  REJECTED: 'REJECTED',
  ZIRARA_REJECTED: 'ZIRARA_REJECTED',
  REMITTED: 'REMITTED',
  FINISHED: 'FINISHED',
  CANCELED: 'CANCELED',
  FAILED: 'FAILED',
} as const;
export type WithdrawRecordStatus = ValueOf<typeof WithdrawRecordStatus>;

/** The status that the wallet shows, for deposits and withdrawals alike. */
export const DWRecordStatus = {
  reviewing: 'reviewing',
  withdrawing: 'withdrawing',
  processing: 'processing',
  complete: 'complete',
  confirmed: 'confirmed',
  failed: 'failed',
  remitted: 'remitted',
  canceled: 'canceled',
} as const;
export type DWRecordStatus = ValueOf<typeof DWRecordStatus>;

export const WITHDRAW_REJECT_REASON = {
  riskyAccount: 'RISKY_ACCOUNT',
  systemBusy: 'SYSTEM_BUSY',
  invalidAddress: 'INVALID_ADDRESS',
  walletRejected: 'ZIRARA_REJECTED',
} as const;
export type WITHDRAW_REJECT_REASON = ValueOf<typeof WITHDRAW_REJECT_REASON>;

/** Which of the pair's limits an order breaks. */
export const CreateOrderFailedReason = {
  lowAmount: 1,
  lowPrice: 2,
  lowQuoteAmount: 3,
  priceInvalid: 4,
} as const;
export type CreateOrderFailedReason = ValueOf<typeof CreateOrderFailedReason>;

/** Whether a pair is under maintenance, and whether it can be traded then. */
export const SymbolStatus = {
  normal: 0,
  MaintainedWithoutForbidden: 1,
  MaintainedAndForbidden: 2,
} as const;
export type SymbolStatus = ValueOf<typeof SymbolStatus>;

/**
 * Selects manual orders by their state. These numbers are used only within the app: the servers
 * have other names for the states.
 */
export const ManualOrderStatus = {
  running: 0,
  finished: 1,
  filled: 2,
  canceled: 3,
} as const;
export type ManualOrderStatus = ValueOf<typeof ManualOrderStatus>;

export const VerifyCodeType = {
  sms: 0,
  call: 1,
} as const;
export type VerifyCodeType = ValueOf<typeof VerifyCodeType>;

export const KlineInterval = {
  min1: '1m',
  min5: '5m',
  min15: '15m',
  min30: '30m',
  hour1: '1h',
  hour4: '4h',
  hour8: '8h',
  hour12: '12h',
  day1: '1d',
  day7: '7d',
  month1: '30d',
} as const;
export type KlineInterval = ValueOf<typeof KlineInterval>;
