/*
 * Draws the box, the header and an optional cover around the content of a bot's card, and provides
 * the card's props through `CardContext`. Parts inside, such as `CardActions`, read them with
 * `useCard` instead of receiving them from each card. `useCard` throws without that context, so
 * these parts must be rendered within the frame.
 */
import { useStr } from '@kestrelvane/ui_base';
import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import { CardBox } from '../card/CardBox';
import { CardHeader, type CardHeaderProps } from '../card/CardHeader';
import { CardTitleContext, cardTitle } from '../card/cardTitle';
import { OrderCardLoadingOverlay } from '../card/OrderCardLoadingOverlay';
import { GridProOperation, type GridProOperationProps } from '../stop/GridProOperation';
import { CardContext, useCard } from './CardContext';

interface BotCardFrameProps extends PropsWithChildren<CardHeaderProps> {
  /** Message id of the text that covers the card while its bot starts or stops. */
  cover?: string;
  /**
   * Undefined leaves the height to the content. `SmartTradeFrame` sets it only while its offer is
   * open.
   */
  minHeight?: number;
}

/** The frame of a bot's card, with its header. The cards of grid bots have another frame. */
export const BotCardFrame = ({
  card,
  header,
  tip,
  cover,
  minHeight,
  children,
}: BotCardFrameProps) => {
  const $st = useStr();
  // Fields of `header` replace those of the same name in the order when the title is made. The
  // cover is the last child, because later siblings are drawn above earlier ones.
  return (
    <CardContext value={card}>
      <CardTitleContext value={cardTitle({ ...card.exchangeOrder, ...header }, $st)}>
        <CardBox style={[styles.card, { minHeight }]}>
          <CardHeader card={card} header={header} tip={tip} />
          {children}
          {cover && <OrderCardLoadingOverlay title={$st(cover)} />}
        </CardBox>
      </CardTitleContext>
    </CardContext>
  );
};

type CardActionsProps = Pick<
  GridProOperationProps,
  'onShareClick' | 'onDetailClick' | 'moreActions' | 'notTriggeredGrid' | 'onFSAOrderAction'
>;

export const CardActions = (props: CardActionsProps) => {
  // The spread below can't replace these values: `CardActionsProps` picks only names that aren't
  // set from the context.
  const { exchangeOrder, tradeApi, futureApi, fetchOrderBooks, onOrderCancel } = useCard();
  return (
    <View style={styles.actions}>
      <GridProOperation
        order={exchangeOrder}
        tradeApi={tradeApi}
        futureApi={futureApi}
        fetchOrderBooks={fetchOrderBooks}
        onCancelClick={onOrderCancel}
        {...props}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  card: { paddingHorizontal: 12 },
  actions: { marginTop: 16 },
});
