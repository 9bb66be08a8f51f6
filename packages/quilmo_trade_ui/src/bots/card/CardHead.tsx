import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { OrderCardHeadInfo } from './OrderCardHeadInfo';
import { OrderErrorReason } from './OrderErrorReason';
import type { WrappedCardProps } from './OrderProfitProps';

export interface CardHeadProps {
  card: WrappedCardProps;
  /** What the head is to tell in place of the bot's own record. */
  head?: Partial<ComponentProps<typeof OrderCardHeadInfo>>;
  /** A note above the head. */
  tip?: ReactNode;
}

/** Tells on a card what has stopped the bot, which bot it is, and how long it has been running. */
export const CardHead = ({ card, head, tip }: CardHeadProps) => {
  const { exchangeOrder: order, symbolInfo } = card;
  const { baseDisplay, quote, isRunning } = order;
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
      <View style={styles.head}>
        <OrderCardHeadInfo
          base={order.base}
          baseDisplay={baseDisplay}
          quote={quote}
          orderType={order.orderType}
          timestamp={order.timestamp}
          closeTimestamp={order.closeTimestamp}
          isRunning={isRunning}
          isLeverage={order.isLeverage}
          {...head}
        />
      </View>
    </>
  );
};

const styles = StyleSheet.create({ head: { paddingVertical: 16 } });
