import {
  type ExchangeOrder,
  ExchangeOrderStatus,
  OrderInnerStatus,
  SafeDecimal,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { useStr } from '@kestrelvane/ui_base';
import { useRef, useState } from 'react';
import { DeviceEventEmitter, Keyboard } from 'react-native';
import { map, switchMap, tap } from 'rxjs';
import { toast } from '../../../kit/feedback/toast';
import { withProgress } from '../../../kit/feedback/withProgress';
import { useSingleRun } from '../../create/useSingleRun';
import { refusalText } from '../../money/botRefusal';
import { fetchLatestBot } from '../../stop/fetchBot';
import { changeGapLimit } from '../gapLimit';
import { arbitrageOf, fsa_price_gap_change_success } from '../priceGap';
import { FSAGapLimitInput, type FSAGapLimitInputHandle } from './FSAGapLimitInput';
import { OperationSheet } from './OperationSheet';
import { refusesLimit } from './refusesLimit';
import { SheetNote } from './SheetNote';

interface FSAAdjustDifferentialProps {
  onClose: () => void;
  order: ExchangeOrder;
  tradeApi: TradeAPIImpl;
}

/** What the limit slows down now. */
const noteOf = (order: ExchangeOrder): string => {
  if (order.state !== ExchangeOrderStatus.submitted) return 'fsa_gap_change_topspeed_content_3';
  if (arbitrageOf(order)?.addingPosition) return 'fsa_gap_change_topspeed_content_1';
  return order.innerStatus === OrderInnerStatus.openPosition
    ? 'fsa_gap_change_topspeed_content_4'
    : 'fsa_gap_change_topspeed_content_2';
};

/** The service wants the limit of a closing bot the other way round. */
const isNegated = (order: ExchangeOrder): boolean =>
  order.innerStatus === OrderInnerStatus.closePosition ||
  (order.innerStatus === OrderInnerStatus.adjustPosition &&
    arbitrageOf(order)?.adjustPositionDirection === 'close');

/** The sheet for the price gap that a busy bot waits for. */
export const FSAAdjustDifferential = ({ onClose, order, tradeApi }: FSAAdjustDifferentialProps) => {
  const $st = useStr();
  const field = useRef<FSAGapLimitInputHandle>(null);
  const [isFilled, setFilled] = useState(true);
  const run = useSingleRun(() => {});

  const confirm = () => {
    const limitField = field.current;
    if (!limitField || refusesLimit(limitField)) return;
    Keyboard.dismiss();
    const share = new SafeDecimal(limitField.textValue).div(100);
    run(() =>
      withProgress(() =>
        fetchLatestBot(tradeApi, order).pipe(
          switchMap((bot) => {
            const limit = isNegated(bot) ? share.neg() : share;
            return changeGapLimit(tradeApi, order, { limit, priceType: 'price_diff_limit' });
          }),
        ),
      ).pipe(
        tap({
          next: () => {
            toast($st('account_nickname_change_success'));
            const data = share.toFixed();
            DeviceEventEmitter.emit(
              fsa_price_gap_change_success,
              JSON.stringify({ orderId: order.id, data }),
            );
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
      <SheetNote text={$st(noteOf(order))} />
      <FSAGapLimitInput
        ref={field}
        order={order}
        gapValue={$st('fsa_gap_limit_max')}
        onFilled={setFilled}
      />
    </OperationSheet>
  );
};
