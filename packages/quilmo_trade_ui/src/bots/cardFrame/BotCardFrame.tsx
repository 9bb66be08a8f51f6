import { useStr } from '@kestrelvane/ui_base';
import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import { CardBox } from '../card/CardBox';
import { CardHeader, type CardHeaderProps } from '../card/CardHeader';
import { OrderCardLoadingOverlay } from '../card/OrderCardLoadingOverlay';
import { GridProOperation, type GridProOperationProps } from '../stop/GridProOperation';
import { CardContext, useCard } from './CardContext';

interface BotCardFrameProps extends PropsWithChildren<CardHeaderProps> {
  /** The message of the cover that lies over the card while its bot is being changed. */
  cover?: string;
  minHeight?: number;
}

/** The frame of the card of a bot that is no grid: what stopped it, its head, and its content. */
export const BotCardFrame = ({
  card,
  header,
  tip,
  cover,
  minHeight,
  children,
}: BotCardFrameProps) => {
  const $st = useStr();
  return (
    <CardContext value={card}>
      <CardBox style={[styles.card, { minHeight }]}>
        <CardHeader card={card} header={header} tip={tip} />
        {children}
        {cover && <OrderCardLoadingOverlay title={$st(cover)} />}
      </CardBox>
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
