import {
  type ExchangeOrder,
  ExchangeOrderStatus,
  type FutureAPIImp,
  NumberCommonUtils,
  OrderInnerStatus,
  SymbolStatus,
} from '@kestrelvane/trade_lib';
import { FSArbitragingProcessor, UNKNOWN_GAP } from '@kestrelvane/trade_processors';
import type { Str } from '@kestrelvane/ui_base';
import { EMPTY, filter, type Observable, of, switchMap, take, timeout } from 'rxjs';
import { ask, askInOwnSheet } from '../../kit/dialogs/ask';
import { toast } from '../../kit/feedback/toast';
import { withProgress } from '../../kit/feedback/withProgress';
import { transferBlockReason } from '../money/transferBlockReason';
import { FSAOrderAction } from '../types/tradeEnums';
import { addedInvestment, positionToReduce } from './arbitrageChange';
import {
  askWhatToDoWithCoins,
  type StopContext,
  type StopFlow,
  stopAndKeepCoins,
} from './stopQuestions';

/** How long to wait for the order books. A progress indicator blocks the screen meanwhile. */
const MAX_WAIT_MS = 10_000;

/**
 * Emits only if the bot is opening or changing its position. For a running bot, opens the host's
 * own sheet instead, which closes the bot. Shows an error if money can't be moved between the bot's
 * accounts now.
 */
const unlessRunning = ({ order, tradeApi, $st, onFSAOrderAction }: StopContext): Observable<void> =>
  withProgress(() => tradeApi.queryCoinTransferInfo()).pipe(
    switchMap((info) => {
      const reason = transferBlockReason(order, info, $st);
      if (reason) {
        toast(reason);
        return EMPTY;
      }
      const isRunning =
        order.state === ExchangeOrderStatus.submitted &&
        order.innerStatus === OrderInnerStatus.running;
      if (isRunning) {
        onFSAOrderAction?.({ type: FSAOrderAction.closeOrder, order });
        return EMPTY;
      }
      return of(undefined);
    }),
  );

/** Emits whether to close the bot. Asks the user only if they have a cross-margin position. */
export const askToClose = (
  order: ExchangeOrder,
  futureApi: FutureAPIImp,
  $st: Str,
): Observable<boolean> =>
  withProgress(() => FSArbitragingProcessor.verifyToCloseOrder(order, futureApi, $st)).pipe(
    switchMap(({ code, message }) => {
      const hasCrossPosition = code === 1;
      return hasCrossPosition
        ? ask({ title: $st('grid_pro_confirm'), content: message })
        : of(true);
    }),
  );

const askAboutPositions = (context: StopContext): void => {
  const { base, baseDisplay, quote } = context.order;
  askWhatToDoWithCoins(context, { base, baseDisplay, quote, status: SymbolStatus.normal });
};

/** Describes the change of position that a stop would interrupt; undefined while the bot opens. */
const interruptedChange = ({ order, $st }: StopContext): string | undefined => {
  const { baseDisplay: base, quote, exchangeFSAOrder: bot } = order;
  const { toNormalPrice } = NumberCommonUtils;
  if (bot?.addingPosition) {
    const current = toNormalPrice(addedInvestment(bot));
    return $st('fsa_order_add_position_interrupt', { current, quote });
  }
  if (bot?.reducingPosition) {
    const current = toNormalPrice(positionToReduce(bot));
    return $st('fsa_order_reduce_position_interrupt', { current, base });
  }
  return undefined;
};

interface InterruptTexts {
  title: string;
  content: string;
  no: string;
  yes: string;
}

type AskToInterrupt = (texts: InterruptTexts) => Observable<boolean>;
type OrderBookSource = NonNullable<StopContext['fetchOrderBooks']>;

/** Emits the first known price gap. If none arrives in time, shows an error and emits nothing. */
const fetchClosingGap = (
  { order, $st }: StopContext,
  fetchOrderBooks: OrderBookSource,
): Observable<string> => {
  const { exchange = '', base, quote, exchangeFSAOrder } = order;
  const { swapExchange = '', swapBase = '', swapQuote = '' } = exchangeFSAOrder ?? {};
  const isOpening = false;
  return FSArbitragingProcessor.queryFSAPriceGap(
    exchange,
    base,
    quote,
    swapExchange,
    swapBase,
    swapQuote,
    fetchOrderBooks,
    isOpening,
  ).pipe(
    filter((gap) => gap !== UNKNOWN_GAP),
    take(1),
    timeout({
      first: MAX_WAIT_MS,
      with: () => {
        toast($st('trade_create_order_get_price_failed'));
        return EMPTY;
      },
    }),
  );
};

/** Interrupts a change of the bot's position, after a confirmation that shows the price gap. */
const interruptChange = (
  context: StopContext,
  change: string,
  fetchOrderBooks: OrderBookSource,
  askToInterrupt: AskToInterrupt,
): void => {
  const { $st } = context;
  withProgress(() => fetchClosingGap(context, fetchOrderBooks))
    .pipe(
      switchMap((current) => {
        const gap = $st('fsa_order_price_offset_now', { current });
        return askToInterrupt({
          title: $st('grid_pro_confirm'),
          content: `${gap}\n${change}`,
          no: $st('button_cancel'),
          yes: $st('trading_confirm'),
        });
      }),
      filter(Boolean),
    )
    .subscribe(() => stopAndKeepCoins(context));
};

/**
 * Creates the dialogs that stop an arbitrage bot while it opens, or that interrupt a change of its
 * position.
 */
const interrupting =
  (askToInterrupt: AskToInterrupt): StopFlow =>
  (context) => {
    const { order, futureApi, fetchOrderBooks, $st } = context;
    if (!futureApi || !fetchOrderBooks) return;
    unlessRunning(context)
      .pipe(
        switchMap(() => askToClose(order, futureApi, $st)),
        filter(Boolean),
      )
      .subscribe(() => {
        const change = interruptedChange(context);
        if (change) interruptChange(context, change, fetchOrderBooks, askToInterrupt);
        else askAboutPositions(context);
      });
  };

/** Stops an arbitrage bot after a press on the stop button of its card. */
export const arbitrage = interrupting(ask);

/** Stops an arbitrage bot after a press on the stop button beside the bot's current step. */
export const stopArbitrageStep = interrupting(askInOwnSheet);

export const coinMarginedArbitrage: StopFlow = (context) => {
  if (!context.futureApi || !context.fetchOrderBooks) return;
  unlessRunning(context).subscribe(() => {
    if (context.order.exchangeCMFSAOrder) askAboutPositions(context);
  });
};
