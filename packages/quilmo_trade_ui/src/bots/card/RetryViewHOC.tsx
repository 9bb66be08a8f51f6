import { type ComponentType, memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { Coverable } from '../../kit/widgets/Coverable';
import type { OrderCardProps } from './OrderCardProps';
import { RetryOverlay } from './RetryOverlay';
import { hasRetryOverlay } from './retryableBot';

/**
 * Wraps a card. If the service has stopped the bot, an overlay lets the user delete the bot or
 * start it again.
 */
export const RetryViewHOC = (Card: ComponentType<OrderCardProps>): ComponentType<OrderCardProps> =>
  memo(function RetryCard(props: OrderCardProps) {
    const { exchangeOrder, title, onDeleteRetryOrder, onRecoverRetryOrder } = props;
    const hasOverlay = onDeleteRetryOrder && onRecoverRetryOrder && hasRetryOverlay(exchangeOrder);
    return (
      <View style={hasOverlay && styles.room}>
        <Coverable>
          <Card {...props} />
          {hasOverlay && (
            <RetryOverlay
              order={exchangeOrder}
              title={title}
              onDelete={onDeleteRetryOrder}
              onRecover={onRecoverRetryOrder}
            />
          )}
        </Coverable>
      </View>
    );
  });

// Makes short cards higher, because the overlay needs more room than they have.
const styles = StyleSheet.create({ room: { minHeight: 260 } });
