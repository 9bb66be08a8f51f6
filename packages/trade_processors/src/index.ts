/** Bot parameter processors, live quotations and the country list. */

export type { AdjustCheckResult, ArbitrageCheckResult } from './arbitrage/arbitrageChecks';
export {
  CM_FSAGetOrderRequest,
  CM_FSArbitragingAppProcessor,
  type CoinMarginedUserParams,
} from './arbitrage/CM_FSArbitragingAppProcessor';
export {
  CM_FSA_coinToDisplay,
  type CM_FSACoin,
  CM_FSAMinInvest,
  CM_FSASupportCoins,
  CM_FSASupportQuotes,
} from './arbitrage/coinMarginedCoins';
export {
  type ArbitrageUserParams,
  FSArbitragingProcessor,
} from './arbitrage/FSArbitragingProcessor';
export { type MarketPair, type OrderBookSource, UNKNOWN_GAP } from './arbitrage/priceGap';
export type { CountryInfo } from './countries/countries';
export { getCountryList, PlatFormForCountyType } from './countries/getCountryList';
export { type BotRefusal, botRefusalText } from './errors/botRefusal';
export type { CreateOrderError, CreateOrderErrorData } from './errors/CreateOrderError';
export { readCreateOrderError } from './errors/CreateOrderError';
export { ErrorUtils } from './errors/ErrorUtils';
export { failureText } from './errors/failureText';
export { ParseErrorUtils } from './errors/ParseErrorUtils';
export { TradeErrorConstants } from './errors/TradeErrorConstants';
export { FormatSeconds } from './funding/FormatSeconds';
export {
  getFundingFeeRateHistoriesOb,
  useArbitrageFeeRateDisplay,
  useArbitrageFundingFeeRate,
  useArbitrageFundingFeeRateHistories,
  useFundingHistory,
} from './funding/fundingFeeHistories';
export {
  calculateTimeOffsetCountDown,
  type LastFundingRate,
  queryFutureFundingRate,
  useFundingRateCountDown,
  useFutureFundingRate,
} from './funding/fundingRate';
export { BINANCE_SWAP_MIN_INVEST } from './futures/BINANCE_SWAP_MIN_INVEST';
export { FutureErrorProcessor } from './futures/FutureErrorProcessor';
export { FutureManualProcessor } from './futures/FutureManualProcessor';
export {
  type FutureGridUserParams,
  GridFutureProcessor,
} from './futures/GridFutureProcessor';
export type { FutureManualUserParams } from './futures/manualOrderRequest';
export { FutureManualTradeType } from './futures/manualOrderTypes';
export { GridClassicProcessor } from './grids/GridClassicProcessor';
export {
  GridLeverageProcessor,
  type LeverageUserParams,
} from './grids/GridLeverageProcessor';
export { GridOldProcessor, type OldGridUserParams } from './grids/GridOldProcessor';
export { GridTradingUtils } from './grids/GridTradingUtils';
export { GridUtils } from './grids/GridUtils';
export type { LeveragedFormInputs } from './grids/leveragedForm';
export type { MoonStrategy } from './grids/old/useMoonStrategy';
export { profitPerGridText } from './grids/profitPerGrid';
export { GridCheckOpenPositionPriceLimit } from './grids/startPrice';
export { TradeLibWrapper } from './grids/TradeLibWrapper';
export type { UserParams } from './grids/UserParams';
export { GridInfinityProcessor, type InfinityGridParams } from './infinity/GridInfinityProcessor';
export { IGTradeUtils } from './infinity/IGTradeUtils';
export type { InvestCoinType } from './infinity/infinityService';
export {
  SeparateTradingProcessor,
  type SeparateUserParams,
} from './ladder/SeparateTradingProcessor';
export * from './quotations/quotationIndex';
export {
  SmartRebalanceMinInvestPerCoin,
  SmartRebalanceProcessor,
  type SmartRebalanceUserParams,
  type SRCoinEntry,
} from './rebalance/SmartRebalanceProcessor';
export { RetryOrderUtils } from './restore/RetryOrderUtils';
export type { RestoreCheckResult } from './restore/restoreCheck';
export type { TradeBalanceSource } from './restore/restoreParams';
export { FormVisibleContext } from './shared/FormVisibleContext';
export type { EditSource, InvestState } from './shared/InvestState';
export type { LeverageCoinInfo } from './shared/leverageQuota';
export { NumberTradeUtils } from './shared/NumberTradeUtils';
export { useLatest } from './shared/useLatest';
export { usePages } from './shared/usePages';
export { type QueryState, useQuery } from './shared/useQuery';
export { useSteadyQuery } from './shared/useSteadyQuery';
export {
  MarketTradingProcessor,
  type MarketTradingUserParams,
  marketTradingParams,
} from './spot/MarketTradingProcessor';
export { SimpleTrading } from './spot/SimpleTrading';
export {
  SmartTradeMarketProcessor,
  type SmartTradeMarketUserParams,
} from './spot/SmartTradeMarketProcessor';
export { SmartTradeProcessor, type SmartTradeUserParams } from './spot/SmartTradeProcessor';
export { TrailingBuySellProcessor, type TrailingUserParams } from './spot/TrailingBuySellProcessor';
export { readTrailingPercent } from './spot/trailingPercent';
export { SLProProcessor, type SLProUserParams } from './stopLoss/SLProProcessor';
export { TextAndSliderSyncTool } from './textAndSlider/TextAndSliderSyncTool';
export { DCATradeUtils } from './timed/DCATradeUtils';
export { TWAPTradeUtils } from './timed/TWAPTradeUtils';
export { TWAP_TRADE_TIME_INTERVAL } from './timed/tradeInterval';
