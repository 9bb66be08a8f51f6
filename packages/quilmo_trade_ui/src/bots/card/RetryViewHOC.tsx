import { type ExchangeOrder, ExchangeOrderStatus, TradeUtils } from '@kestrelvane/trade_lib';
import { type ComponentType, memo } from 'react';
import { StyleSheet, View } from 'react-native';
import type { OrderCardProps } from './OrderCardProps';
import { RetryOverlay } from './RetryOverlay';

/** The service has stopped the bot and would start it again. */
const canRetry = (order: ExchangeOrder): boolean => {
  const inner = TradeUtils.getInnerOrder(order);
  return (
    inner !== undefined &&
    'canRetry' in inner &&
    inner.canRetry === true &&
    order.state !== ExchangeOrderStatus.submitted
  );
};

/** Lets the owner of a stopped bot delete or recover it on its card. */
export const RetryViewHOC = (Card: ComponentType<OrderCardProps>): ComponentType<OrderCardProps> =>
  memo(function RetryCard(props: OrderCardProps) {
    const { exchangeOrder, title, onDeleteRetryOrder, onRecoverRetryOrder } = props;
    const hasChoice = onDeleteRetryOrder && onRecoverRetryOrder && canRetry(exchangeOrder);
    return (
      <View style={hasChoice && styles.room}>
        <Card {...props} />
        {hasChoice && (
          <RetryOverlay
            order={exchangeOrder}
            title={title}
            onDelete={onDeleteRetryOrder}
            onRecover={onRecoverRetryOrder}
          />
        )}
      </View>
    );
  });

// The choice is higher than a short card.
const styles = StyleSheet.create({ room: { minHeight: 260 } });
