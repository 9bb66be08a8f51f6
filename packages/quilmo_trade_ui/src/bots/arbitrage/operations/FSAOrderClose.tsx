/*
 * Closes an arbitrage bot in two requests: the first sets the price gap limit for closing, the
 * second cancels the bot. The sheet suggests a limit from the first known gap and words its note
 * by how wide that gap is. Before anything is sent, the user is asked to confirm. The result of
 * the whole chain, success or failure, goes to one outcome object.
 */
import {
  type ExchangeOrder,
  type FSARiskPlanStatus,
  type FutureAPIImp,
  SafeDecimal,
  type TradeAPIImpl,
  unsignedPercent,
} from '@kestrelvane/trade_lib';
import { UNKNOWN_GAP } from '@kestrelvane/trade_processors';
import { useStr, useTheme } from '@kestrelvane/ui_base';
import type { NavigationProp, ParamListBase } from '@react-navigation/native';
import { useRef, useState } from 'react';
import { Keyboard } from 'react-native';
import { defaultIfEmpty, filter, map, switchMap, take, tap } from 'rxjs';
import { LoadingView } from '../../../kit/feedback/LoadingView';
import { useIsLate } from '../../../kit/feedback/useIsLate';
import { withProgress } from '../../../kit/feedback/withProgress';
import { LocalStorageKeys } from '../../../kit/host/LocalStorageTool';
import type { OrderCardHost } from '../../card/OrderCardProps';
import { useSingleRun } from '../../create/useSingleRun';
import type { Publisher } from '../../note/notePrompt';
import { askToClose } from '../../stop/arbitrageStopFlows';
import { cancelOutcome, cancelSingleOrderObserve } from '../../stop/cancelSingleOrder';
import { arbitrageOf } from '../../types/arbitrageOf';
import { closingSuggestion } from '../gapInput';
import { changeGapLimit, closingFraction } from '../gapLimit';
import { useBotGap } from '../useBotGap';
import type { FSAGapLimitInputHandle } from './FSAGapLimitInput';
import { GapSection } from './GapSection';
import { OperationSheet } from './OperationSheet';
import { SheetNote } from './SheetNote';
import { toastLimitError } from './toastLimitError';

interface FSAOrderCloseProps {
  navigation: NavigationProp<ParamListBase>;
  onClose: () => void;
  order: ExchangeOrder;
  fetchOrderBooks: NonNullable<OrderCardHost['fetchOrderBooks']>;
  futureApi: FutureAPIImp;
  tradeApi: TradeAPIImpl;
  publisherList?: readonly Publisher[];
  fsaRiskPlan?: FSARiskPlanStatus;
}

/** The sheet that closes a running bot as soon as the price gap meets the user's limit. */
export const FSAOrderClose = ({
  navigation,
  onClose,
  order,
  fetchOrderBooks,
  futureApi,
  tradeApi,
  publisherList,
  fsaRiskPlan,
}: FSAOrderCloseProps) => {
  const $st = useStr();
  const theme = useTheme();
  const field = useRef<FSAGapLimitInputHandle>(null);
  // True from the start, because the gap input begins with a text and reports only later changes.
  // It also stays true if no input is shown.
  const [isFilled, setFilled] = useState(true);
  const run = useSingleRun();
  const { gap, firstGap } = useBotGap(order, fetchOrderBooks, { isOpening: false });
  // A first gap of 0.123% suggests 0.2 and is wide, which selects the note that names the limit. A
  // gap of 0.1 % or less suggests 0.1 and gets the plain note.
  const suggestion = firstGap === undefined ? undefined : closingSuggestion(firstGap);
  const { baseDisplay: base } = order;

  // The sheet shows a spinner until the price gap is known. If that takes too long, the user can
  // close the bot without knowing it.
  const isLate = useIsLate(!suggestion);
  // Once it is late, the sheet stops waiting even without a suggestion, and the plain note
  // appears.
  const isWaiting = !suggestion && !isLate;
  const noteText = suggestion?.isWide
    ? $st('fsa_order_close_gap_tip_content', {
        current: unsignedPercent(suggestion.limitPercent),
        base,
      })
    : $st('fsa_opened_position_cancel_content', { base });

  const close = () => {
    // Bots with `exchangeCMFSAOrder` get no gap section, so the ref stays null and this check is
    // skipped for them.
    if (field.current && toastLimitError(field.current)) return;
    Keyboard.dismiss();
    const ownPercent = SafeDecimal.mul(arbitrageOf(order)?.closePriceDiffLimit, 100);
    // The user's text wins, then the suggestion. The bot's own closing limit is the last resort,
    // for a user who closes before any gap is known.
    const limitPercent = field.current?.textValue ?? suggestion?.limitPercent ?? ownPercent;
    const outcome = cancelOutcome(order, $st);

    // The order matters: the cancellation starts only after the new limit has been accepted, and a
    // failed change cancels nothing. A limit of 0.2 % is sent as -0.002. If the cancellation
    // completes without a value, `undefined` is passed on, so that the outcome is still reported
    // and the sheet still closes.
    const closeAtLimit = () =>
      withProgress(() =>
        changeGapLimit(tradeApi, order, {
          fraction: closingFraction(limitPercent),
          priceType: 'price_diff_limit',
        }),
      ).pipe(
        switchMap(() =>
          cancelSingleOrderObserve(
            $st,
            theme,
            order,
            tradeApi,
            { convert_into_earn_coin: true },
            publisherList,
          ),
        ),
        take(1),
        defaultIfEmpty(undefined),
      );
    // A refusal closes the sheet, and the filter then ends the chain before any request to change
    // or cancel the bot.
    run(() =>
      askToClose(order, futureApi, $st).pipe(
        tap((mayClose) => {
          if (!mayClose) onClose();
        }),
        filter(Boolean),
        switchMap(closeAtLimit),
        tap({
          // The outcome is reported before the sheet closes. After an error the sheet stays open,
          // so the user can try again.
          next: (stoppedId) => {
            outcome.next(stoppedId);
            onClose();
          },
          error: outcome.error,
        }),
        map(() => true),
      ),
    );
  };

  return (
    <OperationSheet
      onCancel={onClose}
      onCommit={close}
      isReady={(gap !== UNKNOWN_GAP || isLate) && isFilled}
    >
      {!isWaiting && <SheetNote text={noteText} />}
      {order.exchangeCMFSAOrder ? (
        isWaiting && <LoadingView />
      ) : (
        <GapSection
          field={field}
          order={order}
          gap={gap}
          suggestedLimit={suggestion?.limitPercent}
          storageKey={LocalStorageKeys.FSA_ADVANCED_SETTING_CLOSE_POSITION}
          onFilledChanged={setFilled}
          riskPlan={fsaRiskPlan}
          navigation={navigation}
        />
      )}
    </OperationSheet>
  );
};
