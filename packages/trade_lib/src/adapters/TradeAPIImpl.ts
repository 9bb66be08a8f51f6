import type { CreateOrderRequest } from '../orders/CreateOrderRequest';
import type { ExchangeSymbol } from '../pairs/exchangeSymbols';
import { sortByBase } from '../pairs/sortByBase';
import type { BaseTradingApi } from './BaseTradingApi';

export abstract class TradeAPI {
  constructor(
    readonly apiAdapter: BaseTradingApi,
    /** The id of the key's exchange, as the caller wrote it. */
    readonly market: string,
  ) {}
}

/**
 * The methods that screens call to trade and load data with one exchange key. They are the methods
 * of the key's adapter, a few of them under another name.
 */
export class TradeAPIImpl extends TradeAPI {
  // Methods that return the key, the pairs of its exchange, and what the exchange supports.
  getInnerApiKeyInfo = this.apiAdapter.getInnerApiKeyInfo;
  getRawSymbols = this.apiAdapter.getExchangeSymbols;
  setExchangeSymbols = (symbols?: ExchangeSymbol[] | null): void => {
    this.apiAdapter.setExchangeSymbols(symbols);
  };
  /** The default pairs, sorted by base coin. Sorts the adapter's own list, not a copy. */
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

  // Methods that load prices, order books and trades.
  getTickerObservable = this.apiAdapter.getTicker;
  getDepthDataObservable = this.apiAdapter.getDepthData;
  getTrades = this.apiAdapter.getTrades;
  queryTickerWithSymbolList = this.apiAdapter.queryTickerWithSymbolList;
  getMarketWSTickerObservable = this.apiAdapter.getMarketWSTickerObservable;
  querySymbolTicker = this.apiAdapter.querySymbolTicker;
  queryRestSymbolTicker = this.apiAdapter.queryRestConnectorTicker;

  // Methods that check whether the user and the key may trade.
  checkTradePermission = this.apiAdapter.checkMarketTradingPermission;
  askTradePermission = this.apiAdapter.askTradePermission;
  queryTradePermission = this.apiAdapter.queryTradePermission;

  // Methods that load balances and order limits.
  getBalanceCurrencyPrice = this.apiAdapter.getBalanceCurrencyPrice;
  getBalanceObservable = this.apiAdapter.getBalances;
  getBalanceOnceObservable = this.apiAdapter.getBalancesOnce;
  fetchFullBalanceObservable = this.apiAdapter.fetchFullBalanceObservable;
  getBotTypeBalance = this.apiAdapter.getBotTypeBalance;
  fetchFutureSymbolBalance = this.apiAdapter.fetchFutureSymbolBalance;
  refreshTradingLimitInfoWithSymbol = this.apiAdapter.refreshTradingLimitInfoWithSymbol;
  getTradingLimitForHuoBiPro = this.apiAdapter.getTradingLimitForHuoBiPro;

  // Methods that list manual orders.
  queryCustomOrders = this.apiAdapter.queryCustomOrders;
  queryCustomOrderPage = this.apiAdapter.queryCustomOrderPage;
  queryClosedOrderPage = this.apiAdapter.queryClosedOrderPage;
  getSpotOrder = this.apiAdapter.getSpotOrder;
  queryManualOrders = this.apiAdapter.queryManualOrders;
  refreshOrderRightNow = this.apiAdapter.refreshSubmittedOrderRightNow;

  // Methods that create, stop and change orders and bots. Each subscription sends the request once.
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

  // Methods that load the details of one grid bot.
  getQueryGridDescObservable = this.apiAdapter.getQueryGridDescObservable;
  getQueryGridBasicInfoObservable = this.apiAdapter.getQueryGridBasicInfoObservable;
  getQueryGridOpenOrdersObservable = this.apiAdapter.getQueryGridOpenOrdersObservable;
  getQueryGridCloseOrdersObservable = this.apiAdapter.getQueryGridCloseOrdersObservable;
  queryGridPairedCloseOrderList = this.apiAdapter.queryGridPairedCloseOrderList;
  queryGridProBalanceSequence = this.apiAdapter.queryGridProBalanceSequence;
  stopRefreshGridDetailInfo = this.apiAdapter.stopRefreshGridDetailInfo;

  // Methods that list bots, and the orders that bots have placed.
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

  // Methods that suggest values for new bots, and copy the bots of other users.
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

  // Methods that check new grids, and load fee rates, order limits, and the leverage that pairs
  // allow.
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

  // Methods for deposits to the wallet and withdrawals from it.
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

  // Methods for arbitrage bots, rebalance bots, the operator's own exchange and the earn service.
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
