/*
 * Lets the user give a bot a new name and sends it to the service. Whatever the answer is, the
 * sheets close, a toast tells the result, and a botChanged event names the order so that listeners
 * can refresh it. The guard around the request keeps a second press from sending the name twice.
 */
import {
  type ExchangeOrder,
  ExchangeOrderType,
  isAnswerLost,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { useColours, useStr } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { take } from 'rxjs';
import { CancelEnterCell } from '../../../kit/buttons/CancelEnterCell';
import { toast } from '../../../kit/feedback/toast';
import { withProgress } from '../../../kit/feedback/withProgress';
import { useOneAtATime } from '../../../kit/hooks/useOneAtATime';
import { CustomInput } from '../../../kit/inputs/CustomInput';
import { SheetScrollView } from '../../../kit/sheets/SheetScrollView';
import SheetTitle from '../../../kit/sheets/SheetTitle';
import { useAppSheet } from '../../../kit/sheets/StackBottomSheetContext';
import { botChanged } from '../../events/botEvents';

const MAX_NAME_LENGTH = 14;

interface ModifyOrderNameViewProps {
  title: string;
  order: ExchangeOrder;
  tradeApi: TradeAPIImpl;
}

export const ModifyOrderNameView = ({ title, order, tradeApi }: ModifyOrderNameViewProps) => {
  const $st = useStr();
  const { edge } = useColours();
  const sheet = useAppSheet();
  // The field starts with the present name, or empty if the order has none.
  const [name, setName] = useState(order.exchangeSROrder?.userOrderName ?? '');
  const guard = useOneAtATime();

  const rename = () => {
    // An empty name is dropped without a message, and the sheet stays open.
    if (!name) return;
    // Both outcomes end here. The event is emitted after a failure too, since a failure does not
    // prove that the name is unchanged.
    const finish = (messageId: string) => {
      sheet.dismissAll();
      toast($st(messageId));
      const { id: orderId, orderType } = order;
      botChanged.emit({ orderId, orderType });
    };
    // The request is built inside the callbacks, so a press that the guard turns away never calls
    // the service. take(1) completes the stream after the first answer.
    guard(() =>
      withProgress(() =>
        tradeApi.modifySRBotName(name, ExchangeOrderType.SR, order.id).pipe(take(1)),
      ),
    ).subscribe({
      next: () => finish('order_name_change_success'),
      // After a lost response the name may have changed: the refreshed card shows it.
      error: (failure) =>
        finish(isAnswerLost(failure) ? 'network_error_retry_later' : 'order_name_change_failed'),
    });
  };

  return (
    <SheetScrollView contentContainerStyle={styles.page}>
      <SheetTitle title={title} />
      <CustomInput
        label={$st('order_name_change_tip')}
        value={name}
        onTextChanged={setName}
        borderColor={edge}
        inputProps={{ maxLength: MAX_NAME_LENGTH }}
      />
      <CancelEnterCell onCancel={sheet.dismissAll} onOK={rename} style={styles.buttons} />
    </SheetScrollView>
  );
};

const styles = StyleSheet.create({
  page: { paddingHorizontal: 24 },
  buttons: { marginTop: 30 },
});
