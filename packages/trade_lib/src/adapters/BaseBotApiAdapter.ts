/*
 * Binds the functions of many feature modules to one API key, so that callers see a single adapter
 * object. Most fields are made by operation, which puts the adapter in front of the caller's
 * arguments; functions that don't take the adapter are assigned directly. The constructor adds two
 * optional helpers: a local adapter for exchanges with local logic, and a wallet service for the
 * operator's own exchange. Feature functions reach the local adapter through the context they
 * receive, while the deposit and withdrawal methods go through wallet().
 */
import * as balances from '../account/balances';
import { queryDeptAvaliable, queryLeverageTradeInfo } from '../account/borrowing';
import * as earn from '../account/earnService';
import * as operatorAccount from '../account/operatorAccount';
import * as todayAssets from '../account/todayAssets';
import * as tradingLimits from '../account/tradingLimits';
import * as arbitrage from '../bots/arbitrage';
import * as botAssets from '../bots/botAssets';
import { queryGridProBalanceSequence } from '../bots/botBalanceHistory';
import * as botExchangeOrders from '../bots/botExchangeOrders';
import * as botOperations from '../bots/botOperations';
import * as botPages from '../bots/botPages';
import * as botPushes from '../bots/botPushes';
import { getBotTypeBalance } from '../bots/botTypeBalance';
import { createOrder } from '../bots/createOrder';
import * as gridDetails from '../bots/gridDetails';
import * as botLists from '../bots/olderBotLists';
import * as pairedOrders from '../bots/pairedOrders';
import * as rebalance from '../bots/smartRebalance';
import type { ExchangeOperations } from '../context/AdapterContext';
import type { BotAdapterContext } from '../context/BotAdapterContext';
import type { LocalAdapter } from '../context/LocalAdapter';
import { expect } from '../errors/expect';
import { isQuilmo } from '../exchanges/capabilityQueries';
import type { ApiKeyInfo } from '../keys/ApiKeyInfo';
import { checkApiAccessWithKV } from '../keys/keyAccess';
import * as exchangeStatus from '../market/exchangeStatus';
import * as spotOrderQueries from '../spot/spotOrderQueries';
import { AssetAPIImpl } from '../wallet/AssetAPIImpl';
import type { WalletOperations, WalletService } from '../wallet/WalletService';
import { BaseTradingApi } from './BaseTradingApi';
import { createLocalAdapter } from './localAdapters';
import * as localOrOperator from './localOrOperator';

/** The adapter of a key whose orders, balances and bots run on the operator's servers. */
export class BaseBotApiAdapter extends BaseTradingApi implements BotAdapterContext {
  /**
   * Null means that the key has no local adapter, and functions that use it must handle that. The
   * trading limits, for example, then emit a placeholder built from the pair instead of asking the
   * exchange.
   */
  readonly baseExchangeAdapterImpl: LocalAdapter | null = null;
  /**
   * Set just for keys of the operator's own exchange. Read it through wallet(), which turns a
   * missing service into an error.
   */
  readonly assetAPIImpl?: WalletService;

  /**
   * The field initializers of this class run after super returns and before the rest of this body.
   * The two helpers must therefore be assigned here, after super, or the null initializer would
   * overwrite the local adapter. For the same reason, code in a base constructor can't see the
   * fields defined below.
   */
  constructor(apiKey: ApiKeyInfo) {
    super(apiKey);
    // Both conditions count: a key for which checkApiAccessWithKV holds gets no local adapter even
    // if its exchange has local logic. The test reads tradeExchangeInfo from this, so it can't
    // move before super.
    if (!checkApiAccessWithKV(apiKey) && this.tradeExchangeInfo.localLogic) {
      this.baseExchangeAdapterImpl = createLocalAdapter(apiKey);
    }
    if (isQuilmo(apiKey.market)) this.assetAPIImpl = new AssetAPIImpl(apiKey);
  }

  /**
   * Turns a function that expects the adapter as its first argument into a method without that
   * argument. For example, calling refreshTradingLimitInfoWithSymbol with btc and usdt runs the
   * function in tradingLimits with the adapter, btc and usdt. It has to be a prototype method
   * rather than a field, because the field initializers below call it while the object is still
   * being built.
   */
  protected override operation<Args extends unknown[], Result>(
    run: (api: BotAdapterContext, ...args: Args) => Result,
  ): (...args: Args) => Result {
    // The arrow function captures this, so a method still works when it is passed around without
    // its object. The adapter's state is read when the method is called, so the helpers set later
    // in the constructor are visible to it.
    return (...args) => run(this, ...args);
  }

  /**
   * Looked up at each call instead of in the constructor, so an adapter without a wallet can still
   * be created and used for everything else. The error is thrown directly to the caller, before
   * there is a stream that could carry it.
   */
  private wallet(): WalletService {
    return expect(this.assetAPIImpl).to.not.be.empty();
  }

  // Methods that place, cancel and list manual orders.
  createMarketOrder = this.operation(localOrOperator.createMarketOrder);
  createCustomOrder = this.operation(localOrOperator.createCustomOrder);
  cancelCustomOrder = this.operation(localOrOperator.cancelCustomOrder);
  override queryCustomOpenOrdersRestApi = this.operation(localOrOperator.fetchOpenOrders);
  override queryCustomClosedOrdersRestApi = this.operation(localOrOperator.fetchCloseOrders);
  override getSpotOrder = this.operation(spotOrderQueries.getSpotOrder);
  override queryManualOrders = this.operation(spotOrderQueries.queryManualOrders);

  // Methods that load the exchange's pairs, order books and trades.
  override getExchangeSymbolsObservable = this.operation(
    localOrOperator.getExchangeSymbolsObservable,
  );
  override getDepthData = this.operation(localOrOperator.getDepthData);
  /**
   * The type annotation matters: an arrow function that just throws would be inferred as returning
   * never, and a subclass could not override it with one that returns prices. The error is a plain
   * string thrown at the call, so catchError on a resulting stream can't catch it.
   */
  override getTickerImpl: ExchangeOperations['getTickerImpl'] = () => {
    throw `${this.apiKey.market} not support ticker`;
  };
  override getTrades = this.operation(localOrOperator.getTrades);

  // Methods that load balances and limits, and check whether the key may trade.
  override getBalanceObservable = this.operation(localOrOperator.fetchBalances);
  override fetchFullBalance = this.operation(localOrOperator.fetchFullBalance);
  override checkPermissionImpl = this.operation(localOrOperator.checkPermissionImpl);
  override fetchFutureSymbolBalance = this.operation(balances.fetchFutureSymbolBalance);
  override getBotTypeBalance = this.operation(getBotTypeBalance);
  /**
   * Returns nothing and reports no failure. When the local adapter of a Huobi key has loaded new
   * limits, its symbols replace those of this adapter; after an error the old ones stay. For other
   * exchanges the call does nothing.
   */
  override refreshTradingLimitInfoWithSymbol = this.operation(
    tradingLimits.refreshTradingLimitInfoWithSymbol,
  );
  /**
   * Asks the exchange just for Huobi keys that have a local adapter. Otherwise it emits one
   * placeholder that repeats base and quote and carries no limits, so callers must not take an
   * emission as proof that limits were loaded.
   */
  override getRefreshTradingLimitInfoObservable = this.operation(
    tradingLimits.getRefreshTradingLimitInfoObservable,
  );
  /**
   * Assigned without operation because it takes the caller's arguments as they are. Wrapping such
   * a function would put the adapter in front and shift its arguments by one.
   */
  override queryDeptAvaliable = queryDeptAvaliable;
  override queryLeverageTradeInfo = queryLeverageTradeInfo;

  // Methods that create, stop and change bots, and load their profits.
  override createOrder = this.operation(createOrder);
  override cancelOrder = this.operation(localOrOperator.cancelOrder);
  override cancelAllOrder = botOperations.cancelAllOrder;
  override recoverGridOrder = this.operation(botOperations.recoverGridOrder);
  override takeProfit = botOperations.takeProfit;
  override transferMargin = botOperations.transferMargin;
  override transferProfit = botOperations.transferProfit;
  override queryTransferRecord = botOperations.queryTransferRecord;
  override changeOrderTriggerPrices = botOperations.changeOrderTriggerPrices;
  override getAllReleaseProfit = botAssets.getAllReleaseProfit;
  /**
   * Needs the adapter for its symbolMap, from which the display names and the leverage flag come.
   * For pairs missing from the map, the summary shows the raw coin name.
   */
  override queryCurrentDayProfitAndLoss = this.operation(todayAssets.queryCurrentDayProfitAndLoss);
  override queryLeverageSupportedConfig = this.operation(botAssets.queryLeverageSupportedConfig);

  // Methods that list bots, and the orders that bots have placed.
  override queryAllBotOrdersV4 = botPages.queryAllBotOrdersV4;
  override getQueryAllMarketBotOrdersMoreV3 = botPages.getQueryAllMarketBotOrdersMoreV3;
  /**
   * Unlike the V3 and V4 variants from botPages, this one expects the adapter, so exchanging one
   * version for another also means adding or removing operation.
   */
  override getQueryAllMarketBotOrdersMoreV2 = this.operation(
    botLists.getQueryAllMarketBotOrdersMoreV2,
  );
  override getQueryBotOrdersMoreV2 = this.operation(botLists.getQueryBotOrdersMoreV2);
  override getQueryByStatusMarketBotOrdersMore = this.operation(
    botLists.getQueryByStatusMarketBotOrdersMore,
  );
  override getQueryByStatusMarketBotOrders = this.operation(
    botLists.getQueryByStatusMarketBotOrders,
  );
  override getMarketBotOrdersCountByStatus = this.operation(
    botLists.getMarketBotOrdersCountByStatus,
  );
  override querySLProOrderList = botPages.querySLProOrderList;
  override queryBotOrderCount = botPages.queryBotOrderCount;
  override getWebSocketMarketBotOrders = this.operation(botPushes.getWebSocketMarketBotOrders);
  override queryAIPOrTWAPCustomOrdersOnce = this.operation(
    botExchangeOrders.queryAIPOrTWAPCustomOrdersOnce,
  );
  override queryBotExchangeCloseOrderList = botExchangeOrders.queryBotExchangeCloseOrderList;

  // Methods that load the details of one grid bot.
  override getQueryGridBasicInfoObservable = this.operation(
    gridDetails.getQueryGridBasicInfoObservable,
  );
  override getQueryGridOpenOrdersObservable = this.operation(
    gridDetails.getQueryGridOpenOrdersObservable,
  );
  override getQueryGridCloseOrdersObservable = this.operation(
    gridDetails.getQueryGridCloseOrdersObservable,
  );
  override getQueryGridCloseOrdersOnce = this.operation(pairedOrders.getQueryGridCloseOrdersOnce);
  override queryGridPairedCloseOrderList = this.operation(
    pairedOrders.queryGridPairedCloseOrderList,
  );
  override queryGridProBalanceSequence = this.operation(queryGridProBalanceSequence);
  /**
   * Just sets a flag and unsubscribes nothing itself, so a refresh that is under way isn't cut off
   * by this call.
   */
  override stopRefreshGridDetailInfo = () => {
    this.stopRefreshGridDetail = true;
  };

  // Methods that load and change arbitrage bots and rebalance bots.
  override interruptFsaAdjustPosition = arbitrage.interruptFsaAdjustPosition;
  override fetchFutureSpotIncome = arbitrage.fetchFutureSpotIncome;
  override fetchOrderIncomes = arbitrage.fetchOrderIncomes;
  override querySROrderRecords = rebalance.querySROrderRecords;
  override modifySRBotName = rebalance.modifySRBotName;
  override modifySRRules = rebalance.modifySRRules;
  override smartRebalanceUpdatePortfolio = rebalance.smartRebalanceUpdatePortfolio;
  override querySRModifyCoinRecord = rebalance.querySRModifyCoinRecord;

  // Methods for the operator's own exchange, such as the status of its pairs and the conversion of
  // stablecoins.
  override querySymbolStatus = exchangeStatus.querySymbolStatus;
  override querySymbolsStatus = exchangeStatus.querySymbolsStatus;
  override queryCoinTransferInfo = exchangeStatus.queryCoinTransferInfo;
  override getSpotAndFundTodayInitAsset = operatorAccount.getSpotAndFundTodayInitAsset;
  override fetchQuilmoStrategyBalance = this.operation(operatorAccount.fetchQuilmoStrategyBalance);
  override convertStableCoin = this.operation(operatorAccount.convertStableCoin);
  override queryFutureFundingRate = operatorAccount.queryFutureFundingRate;

  // Methods for deposits and withdrawals. They throw for keys of other exchanges than the
  // operator's own, since these keys have no wallet.
  override requestCoinAddress: WalletOperations['requestCoinAddress'] = (...coin) =>
    this.wallet().requestCoinAddress(...coin);
  /**
   * The parameter types come from WalletOperations and the arguments are forwarded as a whole, so
   * a changed parameter list in that interface needs no edit here.
   */
  override requestMoveRecords: WalletOperations['requestMoveRecords'] = (...coin) =>
    this.wallet().requestMoveRecords(...coin);
  override fetchDepositWithdrawHistory: WalletOperations['fetchDepositWithdrawHistory'] = (
    ...query
  ) => this.wallet().fetchDepositWithdrawHistory(...query);
  override fetchDepositWithdrawHistoryV2: WalletOperations['fetchDepositWithdrawHistoryV2'] = (
    ...query
  ) => this.wallet().fetchDepositWithdrawHistoryV2(...query);
  /**
   * Passes the request on unchanged and adds no check or retry of its own.
   */
  override withdraw: WalletOperations['withdraw'] = (...request) =>
    this.wallet().withdraw(...request);
  override withdrawV2: WalletOperations['withdrawV2'] = (...request) =>
    this.wallet().withdrawV2(...request);
  override cancelWithdraw: WalletOperations['cancelWithdraw'] = (...id) =>
    this.wallet().cancelWithdraw(...id);
  override requestAllBrokerCoins: WalletOperations['requestAllBrokerCoins'] = () =>
    this.wallet().requestAllBrokerCoins();
  override requestAllBrokerCoinsV2: WalletOperations['requestAllBrokerCoinsV2'] = () =>
    this.wallet().requestAllBrokerCoinsV2();
  override fetchVerifyCode: WalletOperations['fetchVerifyCode'] = (...type) =>
    this.wallet().fetchVerifyCode(...type);

  // Methods that invest coins in the earn service, and list these investments.
  override queryFMCoins = this.operation(earn.queryFMCoins);
  /**
   * The earn functions receive the adapter and don't pass through wallet(), so a missing wallet
   * service doesn't stop them at this point.
   */
  override investFMCoin = this.operation(earn.investFMCoin);
  override queryFMCoinInvest = this.operation(earn.queryFMCoinInvest);
  override redeemFMCoin = this.operation(earn.redeemFMCoin);
  override queryFMCoinRedeem = this.operation(earn.queryFMCoinRedeem);
  override queryFMTransactions = this.operation(earn.queryFMTransactions);
  override queryFMPositions = this.operation(earn.queryFMPositions);
  override releaseFMInterest = this.operation(earn.releaseFMInterest);
  override queryFMInterestRecord = this.operation(earn.queryFMInterestRecord);
  override queryFMInterestAggregate = this.operation(earn.queryFMInterestAggregate);
}
