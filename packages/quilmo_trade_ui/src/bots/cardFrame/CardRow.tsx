import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import { useOtherOrderLayoutInfo } from '../card/cardLayout';
import { OrderCardItem } from '../card/OrderCardItem';
import { OrderCardPriceItem } from '../card/OrderCardPriceItem';
import { OrderErrorItem } from '../card/OrderErrorItem';
import { COLUMN } from '../card/OrderItemWithBadge';
import { useCard } from './CardContext';

/** The rows of a card that are hidden when the list shows short cards. */
export const CardDetails = ({ children }: PropsWithChildren) => {
  const { exchangeOrder } = useCard();
  return useOtherOrderLayoutInfo(exchangeOrder.isRunning).paramShow && children;
};

/** A row with room for three values. */
export const CardRow = ({ children }: PropsWithChildren) => (
  <View style={styles.row}>{children}</View>
);

/**
 * The space between a title without a badge and the next title. Titles with a badge need no extra
 * space.
 */
const TITLE_GAP = 8;

interface CardFigureProps {
  title: string;
  value: string;
  /** The coin that the value is counted in. */
  unit?: string;
  /** Whether the cell takes the room of two values. */
  isWide?: boolean;
  isAtEnd?: boolean;
}

export const CardFigure = ({ title, value, unit, isWide, isAtEnd }: CardFigureProps) => (
  <View style={isWide ? styles.wide : styles.cell}>
    <OrderCardItem
      title={title}
      value={value}
      badgeTitle={unit}
      titleRoom={(isWide ? 2 * COLUMN : COLUMN) - (unit ? 0 : TITLE_GAP)}
      alignItemsValue={isAtEnd ? 'flex-end' : 'flex-start'}
      isRunning={useCard().exchangeOrder.isRunning}
    />
  </View>
);

/** An empty cell, for rows with fewer than three values. */
export const CardGap = () => <View style={styles.cell} />;

/** The current price of the bot's pair. A tap opens the pair's chart. */
export const CardPrice = ({ title }: { title: string }) => {
  const { exchangeOrder, tickerLatest, gotoKline } = useCard();
  return (
    <View style={styles.cell}>
      <OrderCardPriceItem
        title={title}
        badgeTitle={exchangeOrder.quote.toUpperCase()}
        tickerLatest={tickerLatest}
        isRunning={exchangeOrder.isRunning}
        alignItemsValue="flex-start"
        onGotoKline={gotoKline}
      />
    </View>
  );
};

/** Why the bot has ended; an empty cell while it runs. */
export const CardEndReason = () => {
  const { orderType, state, msg, isRunning } = useCard().exchangeOrder;
  return (
    <View style={styles.cell}>
      <OrderErrorItem
        orderType={orderType}
        orderState={state}
        msg={msg}
        isRunning={isRunning}
        alignItemsValue="flex-start"
      />
    </View>
  );
};

/** Why the bot has ended, in a row of its own; nothing while it runs. */
export const CardEndRow = () =>
  useCard().exchangeOrder.isRunning ? null : (
    <CardRow>
      <CardEndReason />
    </CardRow>
  );

const styles = StyleSheet.create({
  row: { flexDirection: 'row', marginTop: 16 },
  cell: { flex: 1 },
  wide: { flex: 2 },
});
