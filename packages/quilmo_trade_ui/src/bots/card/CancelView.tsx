import { type ExchangeOrder, ExchangeOrderStatus } from '@kestrelvane/trade_lib';
import { useColours, useStr } from '@kestrelvane/ui_base';
import { Image, StyleSheet } from 'react-native';
import { OrderCardText } from '../../kit/text/OrderCardText';
import { CoverablePressable } from '../../kit/widgets/Coverable';
import arrow from '../../resource/images/arrow_right_16.png';
import { CardTextButton } from './CardTextButton';
import { isErrorReason } from './errorReason';
import { useOrderError } from './useOrderError';

/**
 * Message id of the state of a bot that no longer runs: it is stopping, was stopped or has
 * finished.
 */
export const endTextId = (state: ExchangeOrderStatus): string => {
  if (state === ExchangeOrderStatus.canceling) return 'order_status_canceling';
  return state === ExchangeOrderStatus.filled ? 'order_status_traded' : 'order_status_canceled';
};

interface CancelViewProps {
  order: ExchangeOrder;
  /** Names the bot in the label of the button. */
  cardTitle: string;
  cancelOrder?: (order: ExchangeOrder) => void;
}

/**
 * The button that stops a running bot. For a bot that has ended, shows its state instead; a tap
 * then explains an error.
 */
export const CancelView = ({ order, cardTitle, cancelOrder }: CancelViewProps) => {
  const $st = useStr();
  const { brand, text } = useColours();
  const { id, state, msg, baseDisplay, quote } = order;
  const explainError = useOrderError(id);

  if (state === ExchangeOrderStatus.submitted) {
    return (
      <CardTextButton
        text={$st('trading_cancelOrder')}
        label={`${$st('trading_cancelOrder')}: ${cardTitle}`}
        color={brand}
        hitSlop={15}
        onPress={() => cancelOrder?.(order)}
      />
    );
  }

  const stateText = (
    <OrderCardText fontSize={11} color={text}>
      {$st(endTextId(state))}
    </OrderCardText>
  );
  // While a bot is stopping, `msg` names its current step, not an error.
  if (state === ExchangeOrderStatus.canceling || !isErrorReason(msg)) return stateText;
  const explain = () => explainError(msg, baseDisplay, quote.toUpperCase());
  return (
    <CoverablePressable onPress={explain} hitSlop={15} style={styles.error}>
      {stateText}
      <Image source={arrow} style={[styles.arrow, { tintColor: text }]} />
    </CoverablePressable>
  );
};

const styles = StyleSheet.create({
  error: { flexDirection: 'row', alignItems: 'center' },
  arrow: { width: 12, height: 12, marginLeft: 2 },
});
