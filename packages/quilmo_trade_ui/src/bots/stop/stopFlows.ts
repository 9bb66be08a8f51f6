import {
  type ExchangeOrder,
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
import {
  askAfterPairStatus,
  askToStop,
  askWhatToDoWithCoins,
  type FlowContext,
  queryPairStatus,
  type StopFlow,
  toastPairClosed,
} from './stopQuestions';

const stopAsItIs = (context: FlowContext) =>
  askToStop(context, () => context.onCancelClick(context.order, false));

/** Closed pairs are left to the question, which then offers to keep the coins. */
const askByPairStatus: StopFlow = (context) => {
  queryPairStatus(context.tradeApi, context.order).subscribe((status) =>
    askWhatToDoWithCoins(context, status),
  );
};

const isWaiting = ({ order }: FlowContext) => getGridInnerOrder(order)?.isConditionAndNotTriggered;

const spotGrid: StopFlow = (context) =>
  isWaiting(context) ? stopAsItIs(context) : askByPairStatus(context);

/** A debt or a position can't be kept, so a closed pair keeps the bot running. */
const leveragedGrid: StopFlow = (context) => {
  if (isWaiting(context)) {
    stopAsItIs(context);
    return;
  }
  queryPairStatus(context.tradeApi, context.order).subscribe((value) => {
    if (value.status === SymbolStatus.MaintainedAndForbidden) toastPairClosed(context);
    else askWhatToDoWithCoins(context, value);
  });
};

const smartTrade: StopFlow = (context) => {
  const { smartType, buy, buyAmountFilled } = context.order.exchangeSmartTradeOrder ?? {};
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
  if (order.exchangeSROrder?.isConditionAndNotTriggered) {
    stopAsItIs(context);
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
