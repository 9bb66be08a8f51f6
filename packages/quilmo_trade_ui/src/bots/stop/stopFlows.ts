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
  type FlowContext,
  queryPairStatus,
  type StopFlow,
  toastPairClosed,
} from './stopQuestions';

type Context = Parameters<StopFlow>[0];

/**
 * For a bot that holds nothing yet. One that has begun while its user thought about it is asked
 * about anew: it may leave coins, a debt or a position behind.
 */
const stopUnlessBegun = (context: Context, hasBegun: (order: ExchangeOrder) => boolean) => {
  const { order, tradeApi, onCancelClick } = context;
  askToStop(context, () =>
    withProgress(() => fetchLatestBot(tradeApi, order)).subscribe((now) => {
      if (now.state === ExchangeOrderStatus.submitted && hasBegun(now)) {
        startStopFlow({ ...context, order: now });
      } else onCancelClick(order, false);
    }),
  );
};

/** Closed pairs are left to the question, which then offers to keep the coins. */
const askByPairStatus: StopFlow = (context) => {
  queryPairStatus(context.tradeApi, context.order).subscribe((status) =>
    askWhatToDoWithCoins(context, status),
  );
};

const isTriggered = (order: ExchangeOrder): boolean =>
  !(getGridInnerOrder(order) ?? order.exchangeSROrder)?.isConditionAndNotTriggered;

const spotGrid: StopFlow = (context) =>
  isTriggered(context.order) ? askByPairStatus(context) : stopUnlessBegun(context, isTriggered);

/** A debt or a position can't be kept, so a closed pair keeps the bot running. */
const leveragedGrid: StopFlow = (context) => {
  if (!isTriggered(context.order)) {
    stopUnlessBegun(context, isTriggered);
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
  holdsCoins(context.order) ? askByPairStatus(context) : stopUnlessBegun(context, holdsCoins);

/** One coin that can't be traded is enough to keep a whole basket from being sold. */
const basketStatus = (
  { quote, exchangeSROrder }: ExchangeOrder,
  maintained: readonly SymbolStatusValue[],
): SymbolStatusValue => {
  const coins = exchangeSROrder?.coins ?? [];
  for (const coin of coins) {
    const closed = maintained.find((pair) => pair.base === coin.base && pair.quote === quote);
    if (closed && !coin.isDeleted)
      return { ...closed, status: SymbolStatus.MaintainedAndForbidden };
  }
  const { base = '', baseDisplay = '' } = coins[0] ?? {};
  return { base, baseDisplay, quote, status: SymbolStatus.normal };
};

const STATUS_RETRIES = 2;

const basket: StopFlow = (context) => {
  const { order, tradeApi, $st } = context;
  if (!isTriggered(order)) {
    stopUnlessBegun(context, isTriggered);
    return;
  }
  withProgress(() =>
    requestWithRetry(() => tradeApi.querySymbolsStatus(), { maxRetryCount: STATUS_RETRIES }),
  ).subscribe({
    next: (maintained) => askWhatToDoWithCoins(context, basketStatus(order, maintained)),
    error: () => toast($st('network_error_retry_later')),
  });
};

const keepingCoins: StopFlow = (context) => {
  const { order, tradeApi, onCancelClick } = context;
  askAfterPairStatus(context, tradeApi, () => onCancelClick(order, false));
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

/** What follows the press on a card's cancel icon: each kind of bot has questions of its own. */
export const startStopFlow = (context: FlowContext): void => {
  const { order, tradeApi, onCancelClick } = context;
  const questions = botFacts(order.orderType)?.stop ?? 'keepingCoins';
  if (questions === 'askedByList') onCancelClick(order);
  else if (tradeApi) flows[questions]({ ...context, tradeApi });
};
