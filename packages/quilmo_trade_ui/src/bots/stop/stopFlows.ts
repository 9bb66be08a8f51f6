import {
  type ExchangeOrder,
  ExchangeOrderStatus,
  getGridInnerOrder,
  requestWithRetry,
  SmartTradeType,
  SymbolStatus,
  type SymbolStatusValue,
} from '@kestrelvane/trade_lib';
import { toast } from '../../kit/feedback/toast';
import { withProgress } from '../../kit/feedback/withProgress';
import { type BotFacts, botFacts } from '../types/botFacts';
import { arbitrage, coinMarginedArbitrage } from './arbitrageStopFlows';
import { fetchLatestBot } from './fetchBot';
import {
  askAfterPairStatus,
  askToStop,
  askWhatToDoWithCoins,
  queryPairStatus,
  type StopContext,
  type StopFlow,
  stopAndKeepCoins,
  toastPairClosed,
} from './stopQuestions';

/**
 * Stops a bot that holds nothing yet, after a simple confirmation. If the bot has started while the
 * dialog was open, the dialogs for a started bot follow: it may leave coins, a debt or a position
 * behind.
 */
const stopUnlessStarted = (context: StopContext, hasStarted: (order: ExchangeOrder) => boolean) => {
  const { order, tradeApi } = context;
  askToStop(context, () =>
    withProgress(() => fetchLatestBot(tradeApi, order)).subscribe((now) => {
      if (now.state === ExchangeOrderStatus.submitted && hasStarted(now)) {
        startStopFlow({ ...context, order: now });
      } else stopAndKeepCoins(context);
    }),
  );
};

/**
 * Asks what to do with the bot's coins. If the pair is closed, the dialog only offers to keep them.
 */
const askByPairStatus: StopFlow = (context) => {
  queryPairStatus(context.tradeApi, context.order).subscribe((status) =>
    askWhatToDoWithCoins(context, status),
  );
};

const isTriggered = (order: ExchangeOrder): boolean =>
  !(getGridInnerOrder(order) ?? order.exchangeSROrder)?.isConditionAndNotTriggered;

const spotGrid: StopFlow = (context) =>
  isTriggered(context.order) ? askByPairStatus(context) : stopUnlessStarted(context, isTriggered);

/**
 * Stops a grid that has borrowed coins or holds a futures position. The debt or the position must
 * be settled first, so such a bot can't be stopped while its pair is closed.
 */
const leveragedGrid: StopFlow = (context) => {
  if (!isTriggered(context.order)) {
    stopUnlessStarted(context, isTriggered);
    return;
  }
  queryPairStatus(context.tradeApi, context.order).subscribe((value) => {
    if (value.status === SymbolStatus.MaintainedAndForbidden) toastPairClosed(context);
    else askWhatToDoWithCoins(context, value);
  });
};

const holdsCoins = ({ exchangeSmartTradeOrder }: ExchangeOrder): boolean => {
  const { smartType, buy, buyAmountFilled } = exchangeSmartTradeOrder ?? {};
  return (
    smartType === SmartTradeType.smart_trade_sell_only ||
    (smartType === SmartTradeType.smart_trade && (buy === 0 || Number(buyAmountFilled) > 0))
  );
};

const smartTrade: StopFlow = (context) =>
  holdsCoins(context.order) ? askByPairStatus(context) : stopUnlessStarted(context, holdsCoins);

/** The pair status for a whole basket: if one coin can't be traded, the basket can't be sold. */
const basketStatus = (
  { quote, exchangeSROrder }: ExchangeOrder,
  maintainedPairs: readonly SymbolStatusValue[],
): SymbolStatusValue => {
  const coins = exchangeSROrder?.coins ?? [];
  for (const coin of coins) {
    const maintainedPair = maintainedPairs.find(
      (pair) => pair.base === coin.base && pair.quote === quote,
    );
    if (maintainedPair && !coin.isDeleted)
      return { ...maintainedPair, status: SymbolStatus.MaintainedAndForbidden };
  }
  const { base = '', baseDisplay = '' } = coins[0] ?? {};
  return { base, baseDisplay, quote, status: SymbolStatus.normal };
};

const STATUS_RETRIES = 2;

const basket: StopFlow = (context) => {
  const { order, tradeApi, $st } = context;
  if (!isTriggered(order)) {
    stopUnlessStarted(context, isTriggered);
    return;
  }
  withProgress(() =>
    requestWithRetry(() => tradeApi.querySymbolsStatus(), { maxRetryCount: STATUS_RETRIES }),
  ).subscribe({
    next: (maintainedPairs) => askWhatToDoWithCoins(context, basketStatus(order, maintainedPairs)),
    error: () => toast($st('network_error_retry_later')),
  });
};

const keepingCoins: StopFlow = (context) => {
  askAfterPairStatus(context, () => stopAndKeepCoins(context));
};

type StopQuestions = Exclude<BotFacts['stop'], 'askedByList'>;

const flows: Record<StopQuestions, StopFlow> = {
  spotGrid,
  leveragedGrid,
  byPairStatus: askByPairStatus,
  keepingCoins,
  smartTrade,
  basket,
  arbitrage,
  coinMarginedArbitrage,
};

type StopRequest = Omit<StopContext, 'tradeApi'> & Partial<Pick<StopContext, 'tradeApi'>>;

/** Opens the dialogs that lead to the stop of a bot. They depend on the kind of bot. */
export const startStopFlow = ({ tradeApi, ...card }: StopRequest): void => {
  const questions = botFacts(card.order.orderType)?.stop ?? 'keepingCoins';
  if (questions === 'askedByList') card.onCancelClick(card.order);
  else if (tradeApi) flows[questions]({ ...card, tradeApi });
};
