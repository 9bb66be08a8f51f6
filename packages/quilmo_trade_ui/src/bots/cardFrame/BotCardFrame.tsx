import { useStr, useStyle } from '@kestrelvane/ui_base';
import type { ComponentProps, PropsWithChildren, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { OrderCardHeadInfo } from '../card/OrderCardHeadInfo';
import { OrderCardLoadingOverlay } from '../card/OrderCardLoadingOverlay';
import { OrderCardStyle } from '../card/OrderCardStyle';
import { OrderErrorReason } from '../card/OrderErrorReason';
import type { WrappedCardProps } from '../card/OrderProfitProps';
import { GridProOperation, type GridProOperationProps } from '../stop/GridProOperation';
import { CardContext, useCard } from './CardContext';

interface BotCardFrameProps extends PropsWithChildren {
  card: WrappedCardProps;
  /** What the head is to tell in place of the bot's own record. */
  head?: Partial<ComponentProps<typeof OrderCardHeadInfo>>;
  /** A note above the head. */
  tip?: ReactNode;
  /** The message of the cover that lies over the card while its bot is being changed. */
  cover?: string;
  minHeight?: number;
}

/** The frame of the card of a bot that is no grid: what stopped it, its head, and its content. */
export const BotCardFrame = ({
  card,
  head,
  tip,
  cover,
  minHeight,
  children,
}: BotCardFrameProps) => {
  const $st = useStr();
  const frame = useStyle(OrderCardStyle);
  const { exchangeOrder: order, symbolInfo } = card;
  const { baseDisplay, quote, isRunning, msg } = order;
  return (
    <CardContext value={card}>
      <View style={frame.viewRootStyle}>
        <View style={[frame.viewStyle, styles.card, { minHeight }]}>
          <OrderErrorReason
            orderId={order.id}
            baseDisplay={baseDisplay}
            quote={quote}
            orderState={order.state}
            isRunning={isRunning}
            msg={msg}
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
          {children}
          {cover && <OrderCardLoadingOverlay title={$st(cover)} />}
        </View>
      </View>
    </CardContext>
  );
};

type CardActionsProps = Pick<
  GridProOperationProps,
  'onShareClick' | 'onDetailClick' | 'moreActions' | 'notTriggeredGrid' | 'onFSAOrderAction'
>;

/** What can be done with the bot, at the foot of its card. */
export const CardActions = (clicks: CardActionsProps) => {
  const { exchangeOrder, tradeApi, futureApi, fetchOrderBooks, onOrderCancel } = useCard();
  return (
    <View style={styles.actions}>
      <GridProOperation
        order={exchangeOrder}
        tradeApi={tradeApi}
        futureApi={futureApi}
        fetchOrderBooks={fetchOrderBooks}
        onCancelClick={onOrderCancel}
        {...clicks}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  card: { paddingHorizontal: 12 },
  head: { paddingVertical: 16 },
  actions: { marginTop: 16 },
});
