import { type ExchangeOrder, ExchangeOrderStatus } from '@kestrelvane/trade_lib';
import { coloursOf, useStr, useTheme } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { Image, Pressable, StyleSheet } from 'react-native';
import { OrderCardText } from '../../kit/text/OrderCardText';
import arrow from '../../resource/images/arrow_right_16.png';
import { isErrorReason } from './errorReason';
import { showOrderError } from './showOrderError';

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
  const theme = useTheme();
  const $st = useStr();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const { brand, text } = coloursOf(theme);
  const { id: orderId, state, msg, base, quote } = order;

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
  const explain = () =>
    showOrderError({
      msg,
      base: base.toUpperCase(),
      quote: quote.toUpperCase(),
      theme,
      $st,
      onReport: (onGoBack) => navigation.navigate('GridStuckReport', { orderId, onGoBack }),
    });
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
