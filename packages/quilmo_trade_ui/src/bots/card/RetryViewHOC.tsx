import { type ExchangeOrder, ExchangeOrderStatus, TradeUtils } from '@kestrelvane/trade_lib';
import { type ComponentType, memo } from 'react';
import { StyleSheet, View } from 'react-native';
import type { OrderCardProps } from './OrderCardProps';
import { RetryOverlay } from './RetryOverlay';

/** Whether the service has stopped the bot and can start it again. */
const canRetry = (order: ExchangeOrder): boolean => {
  const inner = TradeUtils.getInnerOrder(order);
  return (
    inner !== undefined &&
    'canRetry' in inner &&
    inner.canRetry === true &&
    order.state !== ExchangeOrderStatus.submitted
  );
};

/**
 * Wraps a card. If the service has stopped the bot, an overlay lets the user delete the bot or
 * start it again.
 */
export const RetryViewHOC = (Card: ComponentType<OrderCardProps>): ComponentType<OrderCardProps> =>
  memo(function RetryCard(props: OrderCardProps) {
    const { exchangeOrder, title, onDeleteRetryOrder, onRecoverRetryOrder } = props;
    const hasOverlay = onDeleteRetryOrder && onRecoverRetryOrder && canRetry(exchangeOrder);
    return (
      <View style={hasOverlay && styles.room}>
        <Card {...props} />
        {hasOverlay && (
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

// Makes short cards higher, because the overlay needs more room than they have.
const styles = StyleSheet.create({ room: { minHeight: 260 } });
