import { useStr, useStyle } from '@kestrelvane/ui_base';
import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import { CardHead, type CardHeadProps } from '../card/CardHead';
import { OrderCardLoadingOverlay } from '../card/OrderCardLoadingOverlay';
import { OrderCardStyle } from '../card/OrderCardStyle';
import { GridProOperation, type GridProOperationProps } from '../stop/GridProOperation';
import { CardContext, useCard } from './CardContext';

interface BotCardFrameProps extends PropsWithChildren<CardHeadProps> {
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
  return (
    <CardContext value={card}>
      <View style={frame.viewRootStyle}>
        <View style={[frame.viewStyle, styles.card, { minHeight }]}>
          <CardHead card={card} head={head} tip={tip} />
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
  actions: { marginTop: 16 },
});
