import { useColours, useStr } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { PText } from '../../kit/text/PText';
import type { OrderbookEntry, OrderbookViewData } from './mergeOrderbook';
import { useOrderBookViewList } from './useOrderBookViewList';

export interface OrderbookViewProps {
  base: string;
  quote: string;
  orderBook: Pick<OrderbookViewData, 'bids' | 'asks'>;
  /** Called when a row is tapped. Without this function, rows can't be tapped. */
  onOrderEntryPress?: (row: OrderbookEntry) => void;
  stylesProps?: { enableIndex?: boolean; enableTitle?: boolean };
  /** The maximum number of decimals of a volume. */
  basePrecision: number;
  /** The number of decimals of a price. */
  quotePrecision: number;
}

/** Bids at the left, asks at the right. The best prices meet in the middle of the first row. */
export const OrderbookView = ({
  base,
  quote,
  orderBook,
  onOrderEntryPress,
  stylesProps: { enableIndex = false, enableTitle = false } = {},
  basePrecision,
  quotePrecision,
}: OrderbookViewProps) => {
  const str = useStr();
  const { rise, fall, textSoft } = useColours();
  const bids = useOrderBookViewList(
    orderBook.bids,
    'bids',
    onOrderEntryPress,
    rise,
    textSoft,
    enableIndex,
    basePrecision,
    quotePrecision,
  );
  const asks = useOrderBookViewList(
    orderBook.asks,
    'asks',
    onOrderEntryPress,
    fall,
    textSoft,
    enableIndex,
    basePrecision,
    quotePrecision,
  );
  const title = (id: string, coin: string) => (
    <PText
      style={[styles.titleText, { color: textSoft }]}
    >{`${str(id)}(${coin.toUpperCase()})`}</PText>
  );
  return (
    <View>
      {enableTitle && (
        <View style={styles.title}>
          {title('order_book_bids', base)}
          {title('order_book_price', quote)}
          {title('order_book_asks', base)}
        </View>
      )}
      <View style={styles.columns}>
        <View style={styles.column}>{bids}</View>
        <View style={styles.column}>{asks}</View>
      </View>
    </View>
  );
};

const styles = StyleSheet.create({
  title: {
    height: 25,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
  titleText: { fontSize: 11 },
  columns: { flexDirection: 'row', gap: 4 },
  column: { flex: 1 },
});
