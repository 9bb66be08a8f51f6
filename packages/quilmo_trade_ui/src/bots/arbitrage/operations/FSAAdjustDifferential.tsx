/*
 * Changes the price gap limit of a bot from a sheet with a single input. Confirming reads the
 * input through its ref, fetches the bot again and derives the sign of the sent fraction from that
 * fresh record. On success the new limit is broadcast, the field is cleared and the sheet closes;
 * on failure the sheet stays open and keeps the text.
 */
import {
  type ExchangeOrder,
  ExchangeOrderStatus,
  OrderInnerStatus,
  SafeDecimal,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { useStr } from '@kestrelvane/ui_base';
import { useRef, useState } from 'react';
import { Keyboard } from 'react-native';
import { map, switchMap, tap } from 'rxjs';
import { toast } from '../../../kit/feedback/toast';
import { withProgress } from '../../../kit/feedback/withProgress';
import { useSingleRun } from '../../create/useSingleRun';
import { refusalText } from '../../money/botRefusal';
import { fetchLatestBot } from '../../stop/fetchBot';
import { arbitrageOf } from '../../types/arbitrageOf';
import { changeGapLimit, closingFraction, gapLimitChanged, loosestLimit } from '../gapLimit';
import { FSAGapLimitInput, type FSAGapLimitInputHandle } from './FSAGapLimitInput';
import { OperationSheet } from './OperationSheet';
import { SheetNote } from './SheetNote';
import { toastLimitError } from './toastLimitError';

interface FSAAdjustDifferentialProps {
  onClose: () => void;
  order: ExchangeOrder;
  tradeApi: TradeAPIImpl;
}

/**
 * Message id of the sheet's explanation. It says which operation of the bot waits for the price
 * gap.
 */
const noteIdOf = (order: ExchangeOrder): string => {
  // The state is checked first, so a bot that isn't in the submitted state gets this note even if
  // it is adding to its position.
  if (order.state !== ExchangeOrderStatus.submitted) return 'fsa_gap_change_topspeed_content_3';
  if (arbitrageOf(order)?.addingPosition) return 'fsa_gap_change_topspeed_content_1';
  return order.innerStatus === OrderInnerStatus.openPosition
    ? 'fsa_gap_change_topspeed_content_4'
    : 'fsa_gap_change_topspeed_content_2';
};

/** What the service expects for "Max": the bot then trades at any price gap, whatever its step. */
const ANY_GAP = new SafeDecimal(-1);

/**
 * Decides whether the limit must be sent with the opposite sign. An adjusting bot counts only if
 * its adjustment goes in the closing direction.
 */
const isClosingOrReducing = (order: ExchangeOrder): boolean =>
  order.innerStatus === OrderInnerStatus.closePosition ||
  (order.innerStatus === OrderInnerStatus.adjustPosition &&
    arbitrageOf(order)?.adjustPositionDirection === 'close');

/**
 * The sheet that changes the price gap limit of a bot while it opens, closes or changes its
 * position.
 */
export const FSAAdjustDifferential = ({ onClose, order, tradeApi }: FSAAdjustDifferentialProps) => {
  const $st = useStr();
  const field = useRef<FSAGapLimitInputHandle>(null);
  // True from the start, because the field begins with the word "Max" and reports only later
  // changes.
  const [isFilled, setFilled] = useState(true);
  const run = useSingleRun();

  const confirm = () => {
    const limitField = field.current;
    if (!limitField || toastLimitError(limitField)) return;
    Keyboard.dismiss();
    const { textValue, isMax } = limitField;
    run(() =>
      withProgress(() =>
        fetchLatestBot(tradeApi, order).pipe(
          switchMap((bot) => {
            // The fetched bot decides here, not the `order` prop, since the bot may have moved to
            // another step while the sheet was open.
            const percent = isMax ? loosestLimit(bot) : textValue;
            const limit = SafeDecimal.div(percent, 100);
            // An entered 0.2 is sent as 0.002 while opening and as -0.002 while closing. The value
            // passed on for the event is 0.002 in both cases.
            const fraction = isClosingOrReducing(bot) ? closingFraction(percent) : limit;
            // "Max" needs no case of its own per direction: -100 % for opening is -1, and 100 %
            // for closing becomes -1 when its sign is turned.
            return changeGapLimit(tradeApi, order, {
              fraction: isMax ? ANY_GAP : fraction,
              priceType: 'price_diff_limit',
            }).pipe(map(() => limit.toFixed()));
          }),
        ),
      ).pipe(
        tap({
          next: (data) => {
            toast($st('account_nickname_change_success'));
            gapLimitChanged.emit(JSON.stringify({ orderId: order.id, data }));
            limitField.reset();
            onClose();
          },
          error: (failure) => toast(refusalText(failure, $st)),
        }),
        map(() => true),
      ),
    );
  };

  return (
    <OperationSheet onCancel={onClose} onCommit={confirm} isReady={isFilled}>
      <SheetNote text={$st(noteIdOf(order))} />
      <FSAGapLimitInput
        ref={field}
        order={order}
        gapValue={$st('fsa_gap_limit_max')}
        onFilledChanged={setFilled}
      />
    </OperationSheet>
  );
};
