import { type ExchangeOrder, ExchangeOrderStatus } from '@kestrelvane/trade_lib';
import { useColours, useStr } from '@kestrelvane/ui_base';
import { Image, Pressable, StyleSheet } from 'react-native';
import { OrderCardText } from '../../kit/text/OrderCardText';
import arrow from '../../resource/images/arrow_right_16.png';
import { isErrorReason } from './errorReason';
import { useOrderError } from './useOrderError';

/** How a bot that can't be stopped any more has ended, or is about to. */
export const endText = (state: ExchangeOrderStatus): string => {
  if (state === ExchangeOrderStatus.canceling) return 'order_status_canceling';
  return state === ExchangeOrderStatus.filled ? 'order_status_traded' : 'order_status_canceled';
};

interface CancelViewProps {
  order: ExchangeOrder;
  cancelOrder?: (order: ExchangeOrder) => void;
}

/** Stops a running bot. Of one that has ended it tells the state, and explains an error. */
export const CancelView = ({ order, cancelOrder }: CancelViewProps) => {
  const $st = useStr();
  const { brand, text } = useColours();
  const { id, state, msg, base, quote } = order;
  const explainError = useOrderError(id);

  if (state === ExchangeOrderStatus.submitted) {
    return (
      <Pressable role="button" onPress={() => cancelOrder?.(order)} hitSlop={15}>
        <OrderCardText fontSize={11} color={brand}>
          {$st('trading_cancelOrder')}
        </OrderCardText>
      </Pressable>
    );
  }

  const stateText = (
    <OrderCardText fontSize={11} color={text}>
      {$st(endText(state))}
    </OrderCardText>
  );
  // Until it has ended, the service's word is the step that it is at.
  if (state === ExchangeOrderStatus.canceling || !isErrorReason(msg)) return stateText;
  const explain = () => explainError(msg, base.toUpperCase(), quote.toUpperCase());
  return (
    <Pressable role="button" onPress={explain} hitSlop={15} style={styles.error}>
      {stateText}
      <Image source={arrow} style={[styles.arrow, { tintColor: text }]} />
    </Pressable>
  );
};

const styles = StyleSheet.create({
  error: { flexDirection: 'row', alignItems: 'center' },
  arrow: { width: 12, height: 12, marginLeft: 2 },
});
