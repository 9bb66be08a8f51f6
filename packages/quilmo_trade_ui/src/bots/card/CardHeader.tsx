/*
 * Draws the top of a bot's card: the error reason, then an optional note, then the head with title
 * and times. The values come from the bot's record in `card`, and `header` can replace those that
 * go to the head.
 */
import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { OrderCardHeadInfo } from './OrderCardHeadInfo';
import { OrderErrorReason } from './OrderErrorReason';
import type { WrappedCardProps } from './OrderProfitProps';

export interface CardHeaderProps {
  card: WrappedCardProps;
  /** Replaces values that the header would otherwise take from the bot's record. */
  header?: Partial<ComponentProps<typeof OrderCardHeadInfo>>;
  /** A note that is shown above the header. */
  tip?: ReactNode;
}

export const CardHeader = ({ card, header, tip }: CardHeaderProps) => {
  // The overrides in `header` do not reach `OrderErrorReason`, which reads the bot's own record.
  const { exchangeOrder: order, symbolInfo } = card;
  const { baseDisplay, quote, isRunning } = order;
  // `header` is spread last so that it wins over the record. A key that is present but undefined
  // also replaces the record's value.
  return (
    <>
      <OrderErrorReason
        orderId={order.id}
        baseDisplay={baseDisplay}
        quote={quote}
        orderState={order.state}
        isRunning={isRunning}
        msg={order.msg}
        symbolInfo={symbolInfo}
      />
      {tip}
      <View style={styles.header}>
        <OrderCardHeadInfo
          base={order.base}
          baseDisplay={baseDisplay}
          quote={quote}
          orderType={order.orderType}
          timestamp={order.timestamp}
          closeTimestamp={order.closeTimestamp}
          isRunning={isRunning}
          isLeverage={order.isLeverage}
          {...header}
        />
      </View>
    </>
  );
};

const styles = StyleSheet.create({ header: { paddingVertical: 16 } });
