/*
 * Decides what to ask before an arbitrage bot stops. Both exported roads first query the transfer
 * state of the accounts, and end early with a toast if it blocks the bot, or with the host's close
 * action if the bot is running. The ordinary road then verifies the close, fetches the current
 * price gap and asks either about an interrupted change of position or about the coins. The
 * coin-margined road goes straight to the question about the coins. No state is kept here:
 * everything travels in the context.
 */
import {
  type CoinTransferInfo,
  CoinTransferStatus,
  type ExchangeOrder,
  ExchangeOrderStatus,
  NumberCommonUtils,
  OrderInnerStatus,
  requestWithRetry,
  SafeDecimal,
  SymbolStatus,
} from '@kestrelvane/trade_lib';
import { FSArbitragingProcessor } from '@kestrelvane/trade_processors';
import { EMPTY, filter, type Observable, of, switchMap, takeUntil, timer } from 'rxjs';
import { QuilmoBasicAlert, QuilmoBasicAlertShow } from '../../kit/dialogs/QuilmoBasicAlert';
import { toast } from '../../kit/feedback/toast';
import { FSAOrderAction } from '../types/tradeEnums';
import { askWhatToDoWithCoins, type CancelRoad } from './askAboutCoins';
import { behindOverlay } from './stopQuestions';

type Context = Parameters<CancelRoad>[0];

/**
 * The text that stands for a gap not known yet; closingGap drops it and waits for a real one.
 */
const UNKNOWN_GAP = '--%';
/** Without order books there is nothing to warn of, and the screen must not stay blocked. */
const LONGEST_WAIT = 10_000;

/** Why the two accounts can't settle with each other now. */
const obstacle = (
  { order: { base, baseDisplay, quote }, $st }: Context,
  { spotCoins, futureCoins }: CoinTransferInfo,
): string | undefined => {
  // An entry for exactly this pair is enough, whatever else it says. For a BTC/USDT bot, an entry
  // for BTC with another quote doesn't count.
  if (spotCoins.some((pair) => pair.base === base && pair.quote === quote)) {
    return $st('fsa_cancel_error_50', { symbol: `${baseDisplay}/${quote}` });
  }
  // Here only the quote coin matters, and only if its status is disabled; other entries in the
  // list don't block the bot.
  const isDisabled = futureCoins.some(
    ({ coin, futureUsdtStatus }) =>
      coin === quote && futureUsdtStatus === CoinTransferStatus.disabled,
  );
  return isDisabled ? $st('fsa_transfer_status_disabled_error') : undefined;
};

/** Goes on only with a bot that is busy: a running one is closed by the host's own sheet. */
const unlessRunning = (context: Context): Observable<unknown> => {
  const { order, tradeApi, onFSAOrderAction } = context;
  // The order of the two filters matters: a blocked transfer shows its toast and ends the stream
  // before the running check, so the host's close action isn't triggered for a bot whose accounts
  // can't settle.
  return behindOverlay(() => requestWithRetry(() => tradeApi.queryCoinTransferInfo())).pipe(
    filter((info) => {
      const reason = obstacle(context, info);
      if (reason) toast(reason);
      return !reason;
    }),
    filter(() => {
      // Both fields have to match. A submitted bot with another inner status passes on to the
      // questions.
      const isRunning =
        order.state === ExchangeOrderStatus.submitted &&
        order.innerStatus === OrderInnerStatus.running;
      if (isRunning) onFSAOrderAction?.({ type: FSAOrderAction.closeOrder, order });
      return !isRunning;
    }),
  );
};

const askAboutPositions = (context: Context): void => {
  const { base, baseDisplay, quote } = context.order;
  // The pair's status isn't queried on this road. Passing normal makes choiceRules count the pair
  // as open, so keeping isn't forced.
  askWhatToDoWithCoins(context, { base, baseDisplay, quote, status: SymbolStatus.normal });
};

/** What has been done of the change that a cancel would interrupt. */
const interruptedChange = ({ order, $st }: Context): string | undefined => {
  const { baseDisplay: base, quote, exchangeFSAOrder: bot } = order;
  if (bot?.addingPosition) {
    const spot = new SafeDecimal(bot.adjustPositionSpotAdjustedAmount).mul(
      bot.adjustPositionSpotAvgPrice,
    );
    // The contract counts with its margin, not its full value. With 0.5 coins at 2000 on both
    // sides and a leverage of 2, spot gives 1000 and swap 1000 / 2 = 500, so 1500 in quote coins
    // is shown. A leverage that is missing or 0 counts as 1, which avoids a division by zero.
    const swap = new SafeDecimal(bot.adjustPositionSwapAdjustedAmount)
      .mul(bot.adjustPositionSwapAvgPrice)
      .div(bot.leverage || 1);
    const current = NumberCommonUtils.toNormalPrice(spot.add(swap));
    return $st('fsa_order_add_position_interrupt', { current, quote });
  }
  if (bot?.reducingPosition) {
    // A spot position of 3 with a target of 1 gives 2, in base coins.
    const left = new SafeDecimal(bot.spotPosition).minus(bot.adjustPositionTarget);
    const current = NumberCommonUtils.toNormalPrice(left);
    return $st('fsa_order_reduce_position_interrupt', { current, base });
  }
  return undefined;
};

const askToInterrupt = (context: Context, gap: string): void => {
  const { order, $st, theme, onCancelClick } = context;
  const change = interruptedChange(context);
  // Without a change under way there is nothing to interrupt, so the gap goes unused and the user
  // decides about the coins instead.
  if (!change) {
    askAboutPositions(context);
    return;
  }
  QuilmoBasicAlert.show({
    title: $st('grid_pro_confirm'),
    content: `${$st('fsa_order_price_offset_now', { current: gap })}\n${change}`,
    $st,
    theme,
    actions: [
      { name: $st('button_cancel') },
      { name: $st('trading_confirm'), callBack: () => onCancelClick(order, false) },
    ],
  });
};

const closingGap = (
  { exchange = '', base, quote, exchangeFSAOrder }: ExchangeOrder,
  fetchOrderBooks: NonNullable<Context['fetchOrderBooks']>,
): Observable<string> => {
  const { swapExchange = '', swapBase = '', swapQuote = '' } = exchangeFSAOrder ?? {};
  return FSArbitragingProcessor.queryFSAPriceGap(
    exchange,
    base,
    quote,
    swapExchange,
    swapBase,
    swapQuote,
    fetchOrderBooks,
    false,
  ).pipe(
    filter((gap) => gap !== UNKNOWN_GAP),
    takeUntil(timer(LONGEST_WAIT)),
  );
};

export const arbitrage: CancelRoad = (context) => {
  const { order, futureApi, fetchOrderBooks, $st, theme } = context;
  if (!futureApi || !fetchOrderBooks) return;
  // Each step runs only if the one before it emits. Code 1 shows the message and waits for the
  // answer; any other code passes on '1' itself, as if the user had agreed. Any answer but '1'
  // ends the road with the bot untouched.
  unlessRunning(context)
    .pipe(
      switchMap(() => FSArbitragingProcessor.verifyToCloseOrder(order, futureApi, $st)),
      switchMap(({ code, message }) =>
        code === 1 ? QuilmoBasicAlertShow($st('grid_pro_confirm'), message, theme, $st) : of('1'),
      ),
      switchMap((answer) =>
        answer === '1' ? behindOverlay(() => closingGap(order, fetchOrderBooks)) : EMPTY,
      ),
    )
    .subscribe((gap) => askToInterrupt(context, gap));
};

export const coinMarginedArbitrage: CancelRoad = (context) => {
  if (!context.futureApi || !context.fetchOrderBooks) return;
  // Neither the close check nor the price gap is needed here, and without coin-margined order data
  // nothing is asked.
  unlessRunning(context).subscribe(() => {
    if (context.order.exchangeCMFSAOrder) askAboutPositions(context);
  });
};
