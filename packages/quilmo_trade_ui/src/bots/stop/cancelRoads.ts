/*
 * Picks the questions that a bot's type calls for before it stops, and runs them. A bot that still
 * waits for its trigger mostly gets a plain stop question, while one that may hold coins has the
 * status of its pair queried first, because that decides what can be done with the coins. The
 * roads only ask; the stop itself goes through onCancelClick in the context. Types without a road
 * of their own fall back to the one that keeps the coins.
 */
import {
  type ExchangeOrder,
  ExchangeOrderType,
  getGridInnerOrder,
  requestWithRetry,
  SmartTradeType,
  SymbolStatus,
  type SymbolStatusValue,
} from '@kestrelvane/trade_lib';
import { arbitrage, coinMarginedArbitrage } from './arbitrageCancelRoads';
import { askWhatToDoWithCoins, type CancelContext, type CancelRoad } from './askAboutCoins';
import {
  askAfterPairStatus,
  askToStop,
  behindOverlay,
  queryPairStatus,
  toastPairClosed,
} from './stopQuestions';

/**
 * The false tells onCancelClick not to convert any coins.
 */
const stopAsItIs = (context: CancelContext) =>
  askToStop(context, () => context.onCancelClick(context.order, false));

/** Closed pairs are left to the question, which then offers to keep the coins. */
const askByPairStatus: CancelRoad = (context) => {
  queryPairStatus(context.tradeApi, context.order).subscribe((status) =>
    askWhatToDoWithCoins(context, status),
  );
};

/**
 * A bot without an inner grid order gives undefined here, and so counts as not waiting.
 */
const isWaiting = ({ order }: CancelContext) =>
  getGridInnerOrder(order)?.isConditionAndNotTriggered;

const spotGrid: CancelRoad = (context) =>
  isWaiting(context) ? stopAsItIs(context) : askByPairStatus(context);

/** A debt or a position can't be kept, so a closed pair keeps the bot running. */
const leveragedGrid: CancelRoad = (context) => {
  if (isWaiting(context)) {
    stopAsItIs(context);
    return;
  }
  // Only MaintainedAndForbidden blocks the stop. A pair that is maintained but not forbidden still
  // leads to the question about the coins.
  queryPairStatus(context.tradeApi, context.order).subscribe((value) => {
    if (value.status === SymbolStatus.MaintainedAndForbidden) toastPairClosed(context);
    else askWhatToDoWithCoins(context, value);
  });
};

const smartTrade: CancelRoad = (context) => {
  const { smartType, buy, buyAmountFilled } = context.order.exchangeSmartTradeOrder ?? {};
  // A sell-only trade counts as holding coins from the start. A full smart trade does so if its
  // buy is 0 or something has been filled: '0.3' leads to the coins question, while '0' or a
  // missing amount leads to the plain one.
  const holdsCoins =
    smartType === SmartTradeType.smart_trade_sell_only ||
    (smartType === SmartTradeType.smart_trade && (buy === 0 || Number(buyAmountFilled) > 0));
  if (holdsCoins) askByPairStatus(context);
  else stopAsItIs(context);
};

/** One coin that can't be traded is enough to keep a whole basket from being sold. */
const basketStatus = (
  { quote, exchangeSROrder }: ExchangeOrder,
  maintained: readonly SymbolStatusValue[],
): SymbolStatusValue => {
  const coins = exchangeSROrder?.coins ?? [];
  for (const coin of coins) {
    // Being in the list is enough, since the status is overwritten below. Coins deleted from the
    // basket are skipped: if B and C are listed and B is deleted, C is the one returned.
    const closed = maintained.find((pair) => pair.base === coin.base && pair.quote === quote);
    if (closed && !coin.isDeleted)
      return { ...closed, status: SymbolStatus.MaintainedAndForbidden };
  }
  // With no closed coin, the first coin of the basket lends its name to the result.
  const { base = '', baseDisplay = '' } = coins[0] ?? {};
  return { base, baseDisplay, quote, status: SymbolStatus.normal };
};

const STATUS_RETRIES = 2;

const basket: CancelRoad = (context) => {
  const { order, tradeApi } = context;
  if (order.exchangeSROrder?.isConditionAndNotTriggered) {
    stopAsItIs(context);
    return;
  }
  behindOverlay(() =>
    requestWithRetry(() => tradeApi.querySymbolsStatus(), { maxRetryCount: STATUS_RETRIES }),
  ).subscribe({
    next: (maintained) => askWhatToDoWithCoins(context, basketStatus(order, maintained)),
    // The empty handler keeps a failed query from surfacing as an unhandled error; the question
    // about the coins isn't shown then.
    error: () => {},
  });
};

const keepingCoins: CancelRoad = (context) => {
  const { order, tradeApi, onCancelClick } = context;
  askAfterPairStatus(context, tradeApi, () => onCancelClick(order, false));
};

/**
 * A type that is missing here gets keepingCoins, so a new kind of bot that needs other questions
 * must be added.
 */
const roads: Partial<Record<ExchangeOrderType, CancelRoad>> = {
  [ExchangeOrderType.gridLeverage]: leveragedGrid,
  [ExchangeOrderType.gridLoan]: leveragedGrid,
  [ExchangeOrderType.gridFuture]: leveragedGrid,
  [ExchangeOrderType.gridLeverageShort]: leveragedGrid,
  [ExchangeOrderType.gridShort]: spotGrid,
  [ExchangeOrderType.gridClassic]: spotGrid,
  [ExchangeOrderType.gridV3]: spotGrid,
  [ExchangeOrderType.gridPro]: spotGrid,
  [ExchangeOrderType.smartTrade]: smartTrade,
  [ExchangeOrderType.ig]: askByPairStatus,
  [ExchangeOrderType.SR]: basket,
  [ExchangeOrderType.fsa]: arbitrage,
  [ExchangeOrderType.cm_fsa]: coinMarginedArbitrage,
};

/** What follows the press on a card's cancel icon: each kind of bot has questions of its own. */
export const runCancelRoad = (context: CancelContext): void => {
  const { order, tradeApi, onCancelClick } = context;
  if (order.orderType === ExchangeOrderType.trailingStop) {
    // The list asks the questions itself.
    onCancelClick(order);
  } else if (tradeApi) {
    // Putting the checked tradeApi back into the context meets the type of the roads, which need
    // it to be present.
    (roads[order.orderType] ?? keepingCoins)({ ...context, tradeApi });
  }
};
