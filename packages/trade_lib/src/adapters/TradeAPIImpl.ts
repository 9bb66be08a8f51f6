import type { CreateOrderRequest } from '../orders/CreateOrderRequest';
import type { ExchangeSymbol } from '../pairs/exchangeSymbols';
import { sortByBase } from '../pairs/sortByBase';
import type { BaseTradingApi } from './BaseTradingApi';

/** Gives the screens access to the adapter of one key. */
export abstract class TradeAPI {
  constructor(
    readonly apiAdapter: BaseTradingApi,
    /** The exchange id, as the caller passed it. */
    readonly market: string,
  ) {}
}

/**
 * Everything that a screen can do with one key. The operations belong to the adapter and are bound
 * to it; a few have another name here.
 */
export class TradeAPIImpl extends TradeAPI {
  // Operations for the key, its exchange and the pairs.
  getInnerApiKeyInfo = this.apiAdapter.getInnerApiKeyInfo;
  getRawSymbols = this.apiAdapter.getExchangeSymbols;
  setExchangeSymbols = (symbols?: ExchangeSymbol[] | null): void => {
    this.apiAdapter.setExchangeSymbols(symbols);
  };
  /** The default pairs, sorted by base coin. The adapter's own list is sorted, not a copy. */
  getDefaultSymbols = () => sortByBase(this.apiAdapter.getDefaultSymbols());
  getSymbol = this.apiAdapter.getSymbol;
  getSymbolInfoObservable = this.apiAdapter.getSymbolInfoObservable;
  checkMarketSupportOrderType = this.apiAdapter.checkMarketSupportOrderType;
  supportWebSocketDepth = this.apiAdapter.supportWebSocketDepth;
  supportWebSocketTicker = this.apiAdapter.supportWebSocketTicker;
  supportWebSocketOrder = this.apiAdapter.supportWebSocketOrder;
  supportWebSocketTrades = this.apiAdapter.supportWebSocketTrades;
  pauseWebSocket = (): void => {
    this.apiAdapter.pauseWebSocket();
  };
  unInitialized = (): void => {
    this.apiAdapter.unInitialized();
  };

  // Operations for prices.
  getTickerObservable = this.apiAdapter.getTicker;
  getDepthDataObservable = this.apiAdapter.getDepthData;
  getTrades = this.apiAdapter.getTrades;
  queryTickerWithSymbolList = this.apiAdapter.queryTickerWithSymbolList;
  getMarketWSTickerObservable = this.apiAdapter.getMarketWSTickerObservable;
  querySymbolTicker = this.apiAdapter.querySymbolTicker;
  queryRestSymbolTicker = this.apiAdapter.queryRestConnectorTicker;

  // Operations that check the right to trade.
  checkTradePermission = this.apiAdapter.checkMarketTradingPermission;
  askTradePermission = this.apiAdapter.askTradePermission;
  queryTradePermission = this.apiAdapter.queryTradePermission;

  // Operations for balances and limits.
  getBalanceCurrencyPrice = this.apiAdapter.getBalanceCurrencyPrice;
  getBalanceObservable = this.apiAdapter.getBalances;
  getBalanceOnceObservable = this.apiAdapter.getBalancesOnce;
  fetchFullBalanceObservable = this.apiAdapter.fetchFullBalanceObservable;
  getBotTypeBalance = this.apiAdapter.getBotTypeBalance;
  fetchFutureSymbolBalance = this.apiAdapter.fetchFutureSymbolBalance;
  refreshTradingLimitInfoWithSymbol = this.apiAdapter.refreshTradingLimitInfoWithSymbol;
  getTradingLimitForHuoBiPro = this.apiAdapter.getTradingLimitForHuoBiPro;

  // Operations for manual orders.
  queryCustomOrders = this.apiAdapter.queryCustomOrders;
  queryCustomOrderPage = this.apiAdapter.queryCustomOrderPage;
  queryClosedOrderPage = this.apiAdapter.queryClosedOrderPage;
  getSpotOrder = this.apiAdapter.getSpotOrder;
  queryManualOrders = this.apiAdapter.queryManualOrders;
  refreshOrderRightNow = this.apiAdapter.refreshSubmittedOrderRightNow;

  // Operations that create and control orders and bots. Each subscription sends the request once.
  /**
   * Creates an order or a bot. `_unused` is there because some callers still pass a second
   * argument.
   */
  createOrderObservable = (request: CreateOrderRequest, _unused?: unknown) =>
    this.apiAdapter.createOrder(request);
  cancelOrderObservable = this.apiAdapter.cancelOrder;
  cancelAllOrderObservable = this.apiAdapter.cancelAllOrder;
  recoverGridOrder = this.apiAdapter.recoverGridOrder;
  takeProfit = this.apiAdapter.takeProfit;
  transferMargin = this.apiAdapter.transferMargin;
  queryTransferRecord = this.apiAdapter.queryTransferRecord;
  transferProfit = this.apiAdapter.transferProfit;
  getAllReleaseProfit = this.apiAdapter.getAllReleaseProfit;
  queryCurrentDayProfitAndLoss = this.apiAdapter.queryCurrentDayProfitAndLoss;
  changeOrderTriggerPrices = this.apiAdapter.changeOrderTriggerPrices;

  // Operations for the details of a grid.
  getQueryGridDescObservable = this.apiAdapter.getQueryGridDescObservable;
  getQueryGridBasicInfoObservable = this.apiAdapter.getQueryGridBasicInfoObservable;
  getQueryGridOpenOrdersObservable = this.apiAdapter.getQueryGridOpenOrdersObservable;
  getQueryGridCloseOrdersObservable = this.apiAdapter.getQueryGridCloseOrdersObservable;
  queryGridPairedCloseOrderList = this.apiAdapter.queryGridPairedCloseOrderList;
  queryGridProBalanceSequence = this.apiAdapter.queryGridProBalanceSequence;
  stopRefreshGridDetailInfo = this.apiAdapter.stopRefreshGridDetailInfo;

  // Operations that list bots.
  getQueryMarketAllBotOrders = this.apiAdapter.getQueryMarketAllBotOrders;
  getQueryByStatusMarketBotOrders = this.apiAdapter.getQueryByStatusMarketBotOrders;
  getWebSocketMarketBotOrders = this.apiAdapter.getWebSocketMarketBotOrders;
  getQueryByStatusMarketBotOrdersMore = this.apiAdapter.getQueryByStatusMarketBotOrdersMore;
  getQueryBotOrdersMoreV2 = this.apiAdapter.getQueryBotOrdersMoreV2;
  getMarketBotOrdersCountByStatus = this.apiAdapter.getMarketBotOrdersCountByStatus;
  getQueryAllMarketBotOrdersMoreV2 = this.apiAdapter.getQueryAllMarketBotOrdersMoreV2;
  getQueryAllMarketBotOrdersMoreV3 = this.apiAdapter.getQueryAllMarketBotOrdersMoreV3;
  queryAllBotOrdersV4 = this.apiAdapter.queryAllBotOrdersV4;
  queryAIPOrTWAPCustomOrdersOnce = (orderId: string, page = 0, size = 10) =>
    this.apiAdapter.queryAIPOrTWAPCustomOrdersOnce(orderId, page, size);
  querySLProOrderList = this.apiAdapter.querySLProOrderList;
  queryBotExchangeCloseOrderList = this.apiAdapter.queryBotExchangeCloseOrderList;
  queryBotOrderCount = this.apiAdapter.queryBotOrderCount;

  // Operations for strategies, pools and copied bots.
  requestBotPoolData = this.apiAdapter.requestBotPoolData;
  requestMyBotData = this.apiAdapter.requestMyBotData;
  copyTradingBot = this.apiAdapter.copyTradingBot;
  requestStrategyScores = this.apiAdapter.requestStrategyScores;
  requestLoanRecords = this.apiAdapter.requestLoanRecords;
  requestGridProPairsBearishRatio = this.apiAdapter.requestGridProPairsBearishRatio;
  requestGridProfitData = this.apiAdapter.requestGridProfitData;
  requireGridPervolume = this.apiAdapter.requireGridPervolume;
  requireTopGridAIStrategy = this.apiAdapter.requireTopGridAIStrategy;
  requireAIStrategyWithSymbol = this.apiAdapter.requireAIStrategyWithSymbol;
  requireIGAIStrategy = this.apiAdapter.requireIGAIStrategy;
  requireAITradePairWithMarket = this.apiAdapter.requireAITradePairWithMarket;
  requireTopGridAIStrategyBatch = this.apiAdapter.requireTopGridAIStrategyBatch;
  requireAITradePairDetailWithMarket = this.apiAdapter.requireAITradePairDetailWithMarket;
  requireStableAIStrategyBatch = this.apiAdapter.requireStableAIStrategyBatch;
  requireMainStreamAIStrategyBatch = this.apiAdapter.requireMainStreamAIStrategyBatch;

  // Operations for fees, checks of a grid, and leverage.
  checkGridOrderCanCreate = this.apiAdapter.checkGridOrderCanCreate;
  checkGridRequireBalance = this.apiAdapter.checkGridRequireBalance;
  checkIGBalanceEnough = this.apiAdapter.checkIGBalanceEnough;
  userDefineGridFeeRate = this.apiAdapter.userDefineGridFeeRate;
  queryExchangeFeeRate = this.apiAdapter.queryExchangeFeeRate;
  queryQuilmoFeeRate = this.apiAdapter.queryQuilmoFeeRate;
  queryTradeLimit = this.apiAdapter.queryTradeLimit;
  queryAipBackTest = this.apiAdapter.queryAipBackTest;
  queryAipLimit = this.apiAdapter.queryAipLimit;
  requestBinanceLeverageConfigures = this.apiAdapter.requestBinanceLeverageConfigures;
  requestSwapFee = this.apiAdapter.requestSwapFee;
  queryDeptAvaliable = this.apiAdapter.queryDeptAvaliable;
  queryLeverageSupportedConfig = this.apiAdapter.queryLeverageSupportedConfig;
  queryLeverageTradeInfo = this.apiAdapter.queryLeverageTradeInfo;
  queryFutureFundingRate = this.apiAdapter.queryFutureFundingRate;

  // Operations for the wallet.
  requestCoinAddress = this.apiAdapter.requestCoinAddress;
  fetchDepositWithdrawHistory = this.apiAdapter.fetchDepositWithdrawHistory;
  fetchDepositWithdrawHistoryV2 = this.apiAdapter.fetchDepositWithdrawHistoryV2;
  withdraw = this.apiAdapter.withdraw;
  withdrawV2 = this.apiAdapter.withdrawV2;
  cancelWithdraw = this.apiAdapter.cancelWithdraw;
  requestAllBrokerCoins = this.apiAdapter.requestAllBrokerCoins;
  requestAllBrokerCoinsV2 = this.apiAdapter.requestAllBrokerCoinsV2;
  fetchVerifyCode = this.apiAdapter.fetchVerifyCode;
  requestMoveRecords = this.apiAdapter.requestMoveRecords;

  // Operations for arbitrage bots, rebalance bots and the earn service.
  fetchFutureSpotFundingFeeRate = this.apiAdapter.fetchFutureSpotFundingFeeRate;
  fetchCoinMarginedFundingFeeRate = this.apiAdapter.fetchCoinMarginedFundingFeeRate;
  fetchFutureSpotIncome = this.apiAdapter.fetchFutureSpotIncome;
  fetchOrderIncomes = this.apiAdapter.fetchOrderIncomes;
  interruptFsaAdjustPosition = this.apiAdapter.interruptFsaAdjustPosition;
  fsaRiskPlanStatus = this.apiAdapter.fsaRiskPlanStatus;
  joinFSARiskPlan = this.apiAdapter.joinFSARiskPlan;
  getSpotAndFundTodayInitAsset = this.apiAdapter.getSpotAndFundTodayInitAsset;
  fetchQuilmoStrategyBalance = this.apiAdapter.fetchQuilmoStrategyBalance;
  convertStableCoin = this.apiAdapter.convertStableCoin;
  querySymbolStatus = this.apiAdapter.querySymbolStatus;
  querySymbolsStatus = this.apiAdapter.querySymbolsStatus;
  queryCoinTransferInfo = this.apiAdapter.queryCoinTransferInfo;
  querySROrderRecords = this.apiAdapter.querySROrderRecords;
  modifySRBotName = this.apiAdapter.modifySRBotName;
  modifySRRules = this.apiAdapter.modifySRRules;
  smartRebalanceUpdatePortfolio = this.apiAdapter.smartRebalanceUpdatePortfolio;
  querySRModifyCoinRecord = this.apiAdapter.querySRModifyCoinRecord;
  queryFMCoins = this.apiAdapter.queryFMCoins;
  investFMCoin = this.apiAdapter.investFMCoin;
  queryFMCoinInvest = this.apiAdapter.queryFMCoinInvest;
  redeemFMCoin = this.apiAdapter.redeemFMCoin;
  queryFMCoinRedeem = this.apiAdapter.queryFMCoinRedeem;
  queryFMTransactions = this.apiAdapter.queryFMTransactions;
  queryFMPositions = this.apiAdapter.queryFMPositions;
  releaseFMInterest = this.apiAdapter.releaseFMInterest;
  queryFMInterestRecord = this.apiAdapter.queryFMInterestRecord;
  queryFMInterestAggregate = this.apiAdapter.queryFMInterestAggregate;
}
