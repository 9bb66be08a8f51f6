/*
 * Gives an adapter its full set of methods, by binding functions of other modules to it or by
 * filling in defaults for what an exchange lacks. Functions that need the adapter go through
 * operation, which passes it as their first argument; the others are assigned as they are.
 * Subclass fields are initialised after the ones here and replace them, so a method that has to
 * reach an override looks it up on this when it is called. TradeAPIImpl copies many of these
 * fields once and calls them detached from the adapter, so they must not depend on the caller's
 * this. Modules imported with import type supply signatures alone and aren't loaded from here.
 */
import { type Observable, of, retry, Subject, switchMap, timer } from 'rxjs';
import * as account from '../account/accountQueries';
import type * as balances from '../account/balances';
import type * as borrowing from '../account/borrowing';
import type * as earn from '../account/earnService';
import * as fees from '../account/feeQueries';
import type * as operatorAccount from '../account/operatorAccount';
import * as permission from '../account/permissionProbe';
import type * as todayAssets from '../account/todayAssets';
import type * as tradingLimits from '../account/tradingLimits';
import * as strategies from '../bots/aiStrategies';
import type * as arbitrage from '../bots/arbitrage';
import type * as botAssets from '../bots/botAssets';
import type * as balanceHistory from '../bots/botBalanceHistory';
import type * as botExchangeOrders from '../bots/botExchangeOrders';
import type * as botOperations from '../bots/botOperations';
import type * as botPages from '../bots/botPages';
import * as pool from '../bots/botPool';
import type * as botPushes from '../bots/botPushes';
import type * as botTypeBalance from '../bots/botTypeBalance';
import type * as creation from '../bots/createOrder';
import { checkGridOrderCanCreate } from '../bots/gridChecks';
import type * as gridDetails from '../bots/gridDetails';
import { requestLeverageTable } from '../bots/leverageTable';
import type * as botLists from '../bots/olderBotLists';
import * as oldGrids from '../bots/oldGridChecks';
import * as orderLimits from '../bots/orderLimitQueries';
import type * as pairedOrders from '../bots/pairedOrders';
import { shouldCheckStrategyOrder } from '../bots/shouldCheckStrategyOrder';
import type * as rebalance from '../bots/smartRebalance';
import type { AdapterContext, ExchangeOperations } from '../context/AdapterContext';
import type { ExchangeOrderType } from '../enums/tradeEnums';
import { loadTradeExchangeInfo } from '../exchanges/tradeExchangeInfo';
import type { ApiKeyInfo } from '../keys/ApiKeyInfo';
import { getBalanceCurrencyPrice } from '../market/coinPrices';
import type * as exchangeStatus from '../market/exchangeStatus';
import type { OrderBook } from '../market/marketRecords';
import * as filter from '../market/orderFilter';
import * as pairs from '../market/symbolQueries';
import * as tickerIndex from '../market/tickerIndex';
import * as tickerStreams from '../market/tickerStreams';
import type { ExchangeOrder } from '../orders/ExchangeOrder';
import { type ExchangeSymbol, toSymbol } from '../pairs/exchangeSymbols';
import type { PublicTrade } from '../pairs/PublicTrade';
import { acquireKeyResolver } from '../signing/KeyResolver';
import * as manualOrders from '../spot/manualOrders';
import type * as spotOrderQueries from '../spot/spotOrderQueries';
import type { WalletOperations } from '../wallet/WalletService';
import { failWith, notImplemented, type Operation } from './operation';

/**
 * Emits one empty list and completes, which differs from a stream that completes without a value:
 * code that waits for a first value still gets one. Each call makes a new array.
 */
const emptyList = () => of([]);
/**
 * Emits a single undefined and completes, so subscribers have to handle a missing value.
 */
const nothing = () => of(undefined);

/**
 * Serves both as the polling interval and as the wait before a retry. If the request sent at 0 ms
 * fails at 1000, the timer restarts at 6000 with an immediate request, and the next one follows at
 * 11000. The retry has no limit, so failures don't reach the subscribers of getBalances.
 */
const BALANCE_INTERVAL_MS = 5000;

/**
 * Base of all adapters, which trade and load data with one exchange key. Most methods are functions
 * of other modules. Adapters without bots or a wallet keep the defaults, which throw or emit an
 * empty result.
 */
export abstract class BaseTradingApi implements AdapterContext {
  /**
   * Null until a list is set, so readers have to allow for that; the balance reader in
   * BaseExchangeAPIAdapterImpl falls back to an empty list.
   */
  symbols: ExchangeSymbol[] | null = null;
  /**
   * Belongs to this one adapter. As with the list below, readonly protects the reference and not
   * the contents.
   */
  readonly symbolMap = new Map<string, ExchangeSymbol>();
  /**
   * TradeAPIImpl sorts the default pairs in place, so code shouldn't rely on their original order.
   */
  readonly defaultSymbols: ExchangeSymbol[] = [];
  /**
   * A plain Subject keeps no past values: a refresh sent while nobody is subscribed is lost.
   */
  readonly refreshRightNow = new Subject<boolean>();
  stopRefreshGridDetail = false;
  readonly keyResolver = acquireKeyResolver();
  /**
   * Assigned in the constructor body, after the field initialisers have run. Initialisers below
   * may therefore read it inside arrow functions, but not directly.
   */
  readonly tradeExchangeInfo;

  /** Throws a text if the key's exchange isn't in the capability table. */
  constructor(readonly apiKey: ApiKeyInfo) {
    // Looked up once for each adapter. The support methods below answer from this entry, so an
    // adapter can't be moved to another exchange by changing its key.
    this.tradeExchangeInfo = loadTradeExchangeInfo(apiKey.market);
  }

  /** Turns a function whose first argument is an adapter into a method of this adapter. */
  protected operation<Args extends unknown[], Result>(
    run: (api: AdapterContext, ...args: Args) => Result,
  ): (...args: Args) => Result {
    // The arrow function keeps this adapter as its this, so the result still works after being
    // copied into another object. Calling getSymbol(x) on either object runs
    // pairs.getSymbol(adapter, x).
    return (...args) => run(this, ...args);
  }

  // Methods that each kind of adapter implements in its own way.
  abstract getExchangeSymbolsObservable: ExchangeOperations['getExchangeSymbolsObservable'];
  /**
   * getBalances calls this again on every tick and drops the previous stream, so an implementation
   * should send one request for each call and let failures through as errors, which start the
   * retry.
   */
  abstract getBalanceObservable: ExchangeOperations['getBalanceObservable'];
  /**
   * Reached through fetchFullBalanceObservable, which passes the balance type on. An
   * implementation may ignore it.
   */
  abstract fetchFullBalance: ExchangeOperations['fetchFullBalance'];
  /**
   * Abstract fields have no value while this class is being initialised. Methods here that use
   * them, such as checkMarketTradingPermission, therefore wrap the call instead of copying the
   * field.
   */
  abstract checkPermissionImpl: ExchangeOperations['checkPermissionImpl'];
  abstract queryCustomOpenOrdersRestApi: ExchangeOperations['queryCustomOpenOrdersRestApi'];
  abstract queryCustomClosedOrdersRestApi: ExchangeOperations['queryCustomClosedOrdersRestApi'];
  /**
   * Implementations pick their own source. BaseExchangeAPIAdapterImpl, for one, decides by the
   * support flags below.
   */
  abstract getDepthData: (base: string, quote: string) => Observable<OrderBook>;
  abstract getTrades: (base: string, quote: string) => Observable<PublicTrade[]>;
  /**
   * The type is taken from the bot module's createOrder, so a change of that signature shows up as
   * a type error in the adapters.
   */
  abstract createOrder: Operation<typeof creation.createOrder>;
  /** Cancels an order or a bot, and gives its id; `undefined` when no user is signed in. */
  abstract cancelOrder: (
    order: ExchangeOrder,
    params?: botOperations.BotCancelParams | null,
  ) => Observable<string | undefined>;

  // Methods that return the key, the pairs of its exchange, and what the exchange supports.
  getInnerApiKeyInfo = () => this.apiKey;
  /**
   * Wrapping loads nothing by itself: the module's function first runs when the method is called.
   */
  getExchangeSymbols = this.operation(pairs.getExchangeSymbols);
  setExchangeSymbols = this.operation(pairs.setExchangeSymbols);
  getDefaultSymbols = this.operation(pairs.getDefaultSymbols);
  getSymbol = this.operation(pairs.getSymbol);
  getSymbolInfoObservable = this.operation(pairs.getSymbolInfoObservable);
  createFilterObservable = this.operation(filter.createFilterObservable);
  /**
   * Called through this by the REST methods of BaseExchangeAPIAdapterImpl, so a subclass that
   * replaces it changes the symbol in all those requests.
   */
  _toSymbol = toSymbol;
  /**
   * Reads the exchange's table entry, not the client, so it can answer without a request.
   */
  checkMarketSupportOrderType = (type: ExchangeOrderType) =>
    this.tradeExchangeInfo.support.includes(type);
  shouldCheckStrategyOrder = this.operation(shouldCheckStrategyOrder);
  /**
   * Decides in BaseExchangeAPIAdapterImpl whether order books are streamed or polled, and whether
   * pauseWebSocket closes the client.
   */
  supportWebSocketDepth = () => this.tradeExchangeInfo.webSocket.supportDepth;
  /**
   * True isn't enough for a ticker stream: the client must also have a webSocketTicker method, or
   * the ticker is polled.
   */
  supportWebSocketTicker = () => this.tradeExchangeInfo.webSocket.supportTicker;
  supportWebSocketOrder = () => this.tradeExchangeInfo.webSocket.supportOrder;
  supportWebSocketTrades = () => this.tradeExchangeInfo.webSocket.supportTrades;
  /**
   * Takes precedence over supportWebSocketDepth when BaseExchangeAPIAdapterImpl chooses the source
   * of an order book.
   */
  supportKVOrderBookWebSocket = () => this.tradeExchangeInfo.webSocket.supportOrderBook;
  /**
   * Does nothing by default, so callers can ask for a refresh without first checking the kind of
   * adapter.
   */
  refreshTradingLimitInfoWithSymbol: Operation<
    typeof tradingLimits.refreshTradingLimitInfoWithSymbol
  > = () => {};
  /**
   * Answers from the arguments, without a request. For BTC and USDT, base and baseDisplay are both
   * BTC, quote is USDT and isLeverage is false; no limit values are included.
   */
  getRefreshTradingLimitInfoObservable: ExchangeOperations['getRefreshTradingLimitInfoObservable'] =
    (base, quote) => of({ symbol: '', base, quote, baseDisplay: base, isLeverage: false });
  /**
   * Looks up the other method at the call, so an adapter that overrides
   * getRefreshTradingLimitInfoObservable changes both. Copying the field here would fix the
   * default in place.
   */
  getTradingLimitForHuoBiPro: ExchangeOperations['getRefreshTradingLimitInfoObservable'] = (
    ...pair
  ) => this.getRefreshTradingLimitInfoObservable(...pair);
  /**
   * Adapters that hold open sockets override this; the default has nothing to close.
   */
  pauseWebSocket = () => {};
  /**
   * Calls pauseWebSocket through this, so the override of a subclass runs here too.
   */
  unInitialized = () => this.pauseWebSocket();

  // Methods that check whether the user and the key may trade.
  askTradePermission = permission.askTradePermission;
  /**
   * Assigned without operation, so the function doesn't receive this adapter. Whatever it needs to
   * know has to come from the caller's arguments.
   */
  queryTradePermission = permission.queryTradePermission;
  resolvePermissionResult = permission.resolvePermissionResult;
  /**
   * Wrapped because checkPermissionImpl is set by the subclass, after this initialiser has run. A
   * direct copy would be undefined.
   */
  checkMarketTradingPermission: ExchangeOperations['checkPermissionImpl'] = (isFirstUse) =>
    this.checkPermissionImpl(isFirstUse);

  // Methods that load prices.
  getTicker = this.operation(tickerStreams.getTicker);
  /**
   * The fallback emits undefined once, not a ticker. Adapters with a price source override it.
   */
  getTickerImpl: ExchangeOperations['getTickerImpl'] = nothing;
  getMarketWSTickerObservable = this.operation(tickerStreams.getMarketWSTickerObservable);
  queryTickerWithSymbolList = tickerIndex.queryTickersOfMarkets;
  querySymbolTicker = this.operation(tickerIndex.querySymbolTicker);
  /**
   * The three names differ: this runs querySymbolTickerPrice, and TradeAPIImpl offers it as
   * queryRestSymbolTicker.
   */
  queryRestConnectorTicker = this.operation(tickerIndex.querySymbolTickerPrice);
  getBalanceCurrencyPrice = this.operation(getBalanceCurrencyPrice);

  // Methods that load balances.
  getBalancesOnce: ExchangeOperations['getBalanceObservable'] = () => this.getBalanceObservable();
  /** Polls the balances. Drops an answer that takes longer than the polling interval. */
  getBalances: ExchangeOperations['getBalanceObservable'] = () =>
    timer(0, BALANCE_INTERVAL_MS).pipe(
      switchMap(() => this.getBalanceObservable()),
      retry({ delay: BALANCE_INTERVAL_MS }),
    );
  /**
   * Forwards at the call, because fetchFullBalance has no value yet when this field is set.
   */
  fetchFullBalanceObservable: ExchangeOperations['fetchFullBalance'] = (balanceType) =>
    this.fetchFullBalance(balanceType);
  /**
   * The defaults in this class differ in kind: this one completes with undefined, while
   * fetchFutureSymbolBalance below counts as not implemented. Check which one applies before
   * calling a method on an arbitrary adapter.
   */
  getBotTypeBalance: Operation<typeof botTypeBalance.getBotTypeBalance> = nothing;
  fetchFutureSymbolBalance: Operation<typeof balances.fetchFutureSymbolBalance> = notImplemented;

  // Methods that list manual orders.
  queryCustomOrders = this.operation(manualOrders.queryCustomOrders);
  queryCustomOrderPage = this.operation(manualOrders.queryCustomOrderPage);
  queryClosedOrderPage = this.operation(manualOrders.queryClosedOrderPage);
  /**
   * Sends no request itself. It just signals those who are subscribed to refreshRightNow at that
   * moment.
   */
  refreshSubmittedOrderRightNow = () => this.refreshRightNow.next(true);
  getSpotOrder: Operation<typeof spotOrderQueries.getSpotOrder> = nothing;
  queryManualOrders: Operation<typeof spotOrderQueries.queryManualOrders> = notImplemented;

  // Methods that suggest and check values for the forms of new bots.
  requestStrategyScores = pool.requestStrategyScores;
  requestGridProPairsBearishRatio = pool.requestGridProPairsBearishRatio;
  requestBotPoolData = pool.requestBotPoolData;
  requestMyBotData = pool.requestMyBotData;
  requestGridProfitData = pool.requestGridProfitData;
  copyTradingBot = pool.copyTradingBot;
  /**
   * This function takes the adapter first, unlike its neighbours. Without operation, the caller's
   * first argument would land in the place of the adapter.
   */
  requireGridPervolume = this.operation(oldGrids.requireGridPervolume);
  requireTopGridAIStrategy = strategies.requireTopGridAIStrategy;
  requireTopGridAIStrategyBatch = strategies.requireTopGridAIStrategyBatch;
  requireStableAIStrategyBatch = strategies.requireStableAIStrategyBatch;
  requireMainStreamAIStrategyBatch = strategies.requireMainStreamAIStrategyBatch;
  requireAIStrategyWithSymbol = strategies.requireAIStrategyWithSymbol;
  requireIGAIStrategy = strategies.requireIGAIStrategy;
  requireAITradePairWithMarket = strategies.requireAITradePairWithMarket;
  requireAITradePairDetailWithMarket = strategies.requireAITradePairDetailWithMarket;
  /**
   * Needs no adapter, whereas the two balance checks after it are bound to this one.
   */
  checkGridOrderCanCreate = checkGridOrderCanCreate;
  checkGridRequireBalance = this.operation(oldGrids.checkGridRequireBalance);
  checkIGBalanceEnough = this.operation(oldGrids.checkIGBalanceEnough);

  // Methods that load fee rates, order limits, and the leverage that pairs allow.
  userDefineGridFeeRate = fees.userDefineGridFeeRate;
  queryExchangeFeeRate = this.operation(fees.queryExchangeFeeRate);
  queryQuilmoFeeRate = this.operation(fees.queryQuilmoFeeRate);
  requestSwapFee = this.operation(fees.requestSwapFee);
  fetchFutureSpotFundingFeeRate = this.operation(fees.fetchFutureSpotFundingFeeRate);
  fetchCoinMarginedFundingFeeRate = this.operation(fees.fetchCoinMarginedFundingFeeRate);
  /**
   * Another name for requestLeverageTable, assigned directly, so the result doesn't depend on the
   * adapter it is called on.
   */
  requestBinanceLeverageConfigures = requestLeverageTable;
  queryTradeLimit = orderLimits.queryTradeLimit;
  queryAipBackTest = orderLimits.queryAipBackTest;
  queryAipLimit = orderLimits.queryAipLimit;
  /**
   * The type has no Operation around it, so an implementing adapter can assign the module's
   * function as it is. Where Operation appears, the function has to be bound with this.operation.
   */
  queryDeptAvaliable: typeof borrowing.queryDeptAvaliable = notImplemented;
  queryLeverageTradeInfo: typeof borrowing.queryLeverageTradeInfo = notImplemented;
  queryLeverageSupportedConfig: Operation<typeof botAssets.queryLeverageSupportedConfig> =
    notImplemented;

  // Methods for the user's loans, and for the plan that insures arbitrage bots.
  requestLoanRecords = account.requestLoanRecords;
  /**
   * The loan and risk plan functions are shared by all adapters that don't override them, and take
   * no adapter argument.
   */
  fsaRiskPlanStatus = account.fsaRiskPlanStatus;
  joinFSARiskPlan = account.joinFSARiskPlan;

  // Methods that stop and change bots, and load their profits.
  cancelAllOrder: typeof botOperations.cancelAllOrder = emptyList;
  /**
   * Reports false as a value, so a caller sees that nothing was recovered without handling an
   * error.
   */
  recoverGridOrder: Operation<typeof botOperations.recoverGridOrder> = () => of(false);
  /**
   * Two texts are in use for defaults made with failWith: this one, and "Method not implemented"
   * for querySymbolStatus and queryCoinTransferInfo. A caller that compares texts has to know
   * both.
   */
  takeProfit: typeof botOperations.takeProfit = failWith('not implemented');
  transferMargin: typeof botOperations.transferMargin = failWith('not implemented');
  transferProfit: typeof botOperations.transferProfit = notImplemented;
  queryTransferRecord: typeof botOperations.queryTransferRecord = notImplemented;
  changeOrderTriggerPrices: typeof botOperations.changeOrderTriggerPrices = notImplemented;
  getAllReleaseProfit: typeof botAssets.getAllReleaseProfit = notImplemented;
  queryCurrentDayProfitAndLoss: Operation<typeof todayAssets.queryCurrentDayProfitAndLoss> =
    notImplemented;

  // Methods that list bots, and the orders that bots have placed.
  queryAllBotOrdersV4: typeof botPages.queryAllBotOrdersV4 = notImplemented;
  /**
   * The V3 and V4 lists have no empty fallback, unlike the V2 lists below. Call them on adapters
   * that implement them.
   */
  getQueryAllMarketBotOrdersMoreV3: typeof botPages.getQueryAllMarketBotOrdersMoreV3 =
    notImplemented;
  /**
   * An adapter without bots gives an empty list here, so a caller can treat it like an exchange on
   * which the user has no bots.
   */
  getQueryAllMarketBotOrdersMoreV2: Operation<typeof botLists.getQueryAllMarketBotOrdersMoreV2> =
    emptyList;
  getQueryBotOrdersMoreV2: Operation<typeof botLists.getQueryBotOrdersMoreV2> = emptyList;
  getQueryByStatusMarketBotOrdersMore: Operation<
    typeof botLists.getQueryByStatusMarketBotOrdersMore
  > = emptyList;
  getQueryByStatusMarketBotOrders: Operation<typeof botLists.getQueryByStatusMarketBotOrders> =
    emptyList;
  /**
   * The signature is written out because the method takes no arguments.
   */
  getQueryMarketAllBotOrders: () => Observable<ExchangeOrder[]> = emptyList;
  /**
   * Zero agrees with the empty lists that the neighbouring defaults give.
   */
  getMarketBotOrdersCountByStatus: Operation<typeof botLists.getMarketBotOrdersCountByStatus> =
    () => of(0);
  querySLProOrderList: typeof botPages.querySLProOrderList = notImplemented;
  queryBotOrderCount: typeof botPages.queryBotOrderCount = notImplemented;
  /**
   * Emits its empty list and completes, so a subscriber that expects a lasting stream of pushes
   * must cope with an early end.
   */
  getWebSocketMarketBotOrders: Operation<typeof botPushes.getWebSocketMarketBotOrders> = emptyList;
  queryAIPOrTWAPCustomOrdersOnce: Operation<
    typeof botExchangeOrders.queryAIPOrTWAPCustomOrdersOnce
  > = emptyList;
  queryBotExchangeCloseOrderList: typeof botExchangeOrders.queryBotExchangeCloseOrderList =
    notImplemented;

  // Methods that load the details of one grid bot.
  getQueryGridDescObservable: (...ignored: unknown[]) => Observable<undefined> = nothing;
  /**
   * Loads the details of a grid bot. Adapters of exchanges without bots return `undefined` instead
   * of a stream.
   */
  getQueryGridBasicInfoObservable: (
    orderId: string,
    orderType: string,
  ) => Observable<gridDetails.GridBasicInfo> | undefined = () => undefined;
  /**
   * With no bots there are no grid orders, so the open and closed lists come back empty without a
   * request.
   */
  getQueryGridOpenOrdersObservable: Operation<typeof gridDetails.getQueryGridOpenOrdersObservable> =
    emptyList;
  getQueryGridCloseOrdersObservable: Operation<
    typeof gridDetails.getQueryGridCloseOrdersObservable
  > = emptyList;
  getQueryGridCloseOrdersOnce: Operation<typeof pairedOrders.getQueryGridCloseOrdersOnce> =
    emptyList;
  /**
   * Keeps the parameters of the module's function but widens the result, because the default emits
   * undefined in place of a page. Here a stream is still returned, unlike in
   * getQueryGridBasicInfoObservable above.
   */
  queryGridPairedCloseOrderList: (
    ...page: Parameters<Operation<typeof pairedOrders.queryGridPairedCloseOrderList>>
  ) => Observable<pairedOrders.GridPairedOrderPage | undefined> = nothing;
  queryGridProBalanceSequence: Operation<typeof balanceHistory.queryGridProBalanceSequence> =
    nothing;
  /**
   * Leaves the stopRefreshGridDetail flag as it is. Adapters that refresh grid details have to
   * override this to stop.
   */
  stopRefreshGridDetailInfo = () => {};

  // Methods that load and change arbitrage bots and rebalance bots.
  interruptFsaAdjustPosition: typeof arbitrage.interruptFsaAdjustPosition = notImplemented;
  /**
   * The arbitrage and rebalance types in this group are used without Operation, so their functions
   * work without an adapter.
   */
  fetchFutureSpotIncome: typeof arbitrage.fetchFutureSpotIncome = notImplemented;
  fetchOrderIncomes: typeof arbitrage.fetchOrderIncomes = notImplemented;
  querySROrderRecords: typeof rebalance.querySROrderRecords = notImplemented;
  modifySRBotName: typeof rebalance.modifySRBotName = notImplemented;
  modifySRRules: typeof rebalance.modifySRRules = notImplemented;
  smartRebalanceUpdatePortfolio: typeof rebalance.smartRebalanceUpdatePortfolio = notImplemented;
  querySRModifyCoinRecord: typeof rebalance.querySRModifyCoinRecord = notImplemented;

  // Methods for the operator's own exchange, such as the status of its pairs and the conversion of
  // stablecoins.
  querySymbolStatus: typeof exchangeStatus.querySymbolStatus = failWith('Method not implemented');
  querySymbolsStatus: typeof exchangeStatus.querySymbolsStatus = notImplemented;
  queryCoinTransferInfo: typeof exchangeStatus.queryCoinTransferInfo =
    failWith('Method not implemented');
  getSpotAndFundTodayInitAsset: typeof operatorAccount.getSpotAndFundTodayInitAsset =
    notImplemented;
  /**
   * Bound to an adapter when implemented, like convertStableCoin, while the other methods of this
   * group aren't.
   */
  fetchQuilmoStrategyBalance: Operation<typeof operatorAccount.fetchQuilmoStrategyBalance> =
    notImplemented;
  convertStableCoin: Operation<typeof operatorAccount.convertStableCoin> = notImplemented;
  queryFutureFundingRate: typeof operatorAccount.queryFutureFundingRate = notImplemented;

  // Methods for deposits to the wallet and withdrawals from it.
  requestCoinAddress: WalletOperations['requestCoinAddress'] = notImplemented;
  /**
   * The wallet methods take their types from the WalletOperations interface, not from single
   * functions, so a changed member there is checked against each of these fields.
   */
  requestMoveRecords: WalletOperations['requestMoveRecords'] = notImplemented;
  fetchDepositWithdrawHistory: WalletOperations['fetchDepositWithdrawHistory'] = notImplemented;
  /**
   * Both generations of the history, withdrawal and coin list methods are part of TradeAPIImpl, so
   * an adapter with a wallet has to supply both.
   */
  fetchDepositWithdrawHistoryV2: WalletOperations['fetchDepositWithdrawHistoryV2'] = notImplemented;
  withdraw: WalletOperations['withdraw'] = notImplemented;
  withdrawV2: WalletOperations['withdrawV2'] = notImplemented;
  cancelWithdraw: WalletOperations['cancelWithdraw'] = notImplemented;
  requestAllBrokerCoins: WalletOperations['requestAllBrokerCoins'] = notImplemented;
  requestAllBrokerCoinsV2: WalletOperations['requestAllBrokerCoinsV2'] = notImplemented;
  fetchVerifyCode: WalletOperations['fetchVerifyCode'] = notImplemented;

  // Methods that invest coins in the earn service, and list these investments.
  queryFMCoins: Operation<typeof earn.queryFMCoins> = notImplemented;
  /**
   * The earn methods all need the adapter once implemented. Override them together: investing
   * without the matching redeem and position methods would leave those on the defaults.
   */
  investFMCoin: Operation<typeof earn.investFMCoin> = notImplemented;
  queryFMCoinInvest: Operation<typeof earn.queryFMCoinInvest> = notImplemented;
  redeemFMCoin: Operation<typeof earn.redeemFMCoin> = notImplemented;
  queryFMCoinRedeem: Operation<typeof earn.queryFMCoinRedeem> = notImplemented;
  queryFMTransactions: Operation<typeof earn.queryFMTransactions> = notImplemented;
  queryFMPositions: Operation<typeof earn.queryFMPositions> = notImplemented;
  releaseFMInterest: Operation<typeof earn.releaseFMInterest> = notImplemented;
  queryFMInterestRecord: Operation<typeof earn.queryFMInterestRecord> = notImplemented;
  queryFMInterestAggregate: Operation<typeof earn.queryFMInterestAggregate> = notImplemented;
}
