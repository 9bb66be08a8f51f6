import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import { COLUMN, cardColumns } from '../card/cardColumns';
import { useOtherOrderLayoutInfo } from '../card/cardLayout';
import { OrderCardItem } from '../card/OrderCardItem';
import { OrderCardPriceItem } from '../card/OrderCardPriceItem';
import { OrderErrorItem } from '../card/OrderErrorItem';
import { useCard } from './CardContext';

/** The rows of a card with details. They are hidden when the user has chosen short cards. */
export const CardDetails = ({ children }: PropsWithChildren) => {
  const { exchangeOrder } = useCard();
  return useOtherOrderLayoutInfo(exchangeOrder.isRunning).paramShow && children;
};

export const CardRow = ({ children }: PropsWithChildren) => (
  <View style={cardColumns.row}>{children}</View>
);

/** The space between two titles in a row. Titles with a badge need no extra space. */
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
  <View style={isWide ? styles.wide : cardColumns.cell}>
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

/** An empty cell. It keeps the other values of a row in their columns. */
export const CardGap = () => <View style={cardColumns.cell} />;

export const CardPrice = ({ title }: { title: string }) => {
  const { exchangeOrder, tickerLatest, gotoKline } = useCard();
  return (
    <View style={cardColumns.cell}>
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

/** A cell that says why the bot has ended. Empty while the bot runs. */
export const CardEndReason = () => {
  const { orderType, state, msg, isRunning } = useCard().exchangeOrder;
  return (
    <View style={cardColumns.cell}>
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

/** A row that says why the bot has ended. Absent while the bot runs. */
export const CardEndRow = () =>
  useCard().exchangeOrder.isRunning ? null : (
    <CardRow>
      <CardEndReason />
    </CardRow>
  );

const styles = StyleSheet.create({ wide: { flex: 2 } });
