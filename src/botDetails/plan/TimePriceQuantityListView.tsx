/*
 * Draws trades in three columns under a sticky title row, with a header that scrolls above them.
 * The outer component renders the header and hands it to ListWithHeader, while the memoised list
 * only holds a ListHeaderSlot for it. A new price in the header thus leaves the trades alone,
 * provided that the caller passes the same lists, loadMore and theme as before.
 */
import { ListHeaderSlot, ListWithHeader, StoreLoadingView } from '@kestrelvane/quilmo_trade_ui';
import { coloursOf, Text, type ThemeData } from '@kestrelvane/ui_base';
import { memo, type ReactElement } from 'react';
import { SectionList, StyleSheet, View } from 'react-native';

/**
 * Holds texts ready for display; the list formats nothing itself.
 */
export interface TradeRow {
  time: string;
  price: string;
  quantity: string;
}

interface TradeListProps {
  timeTitle: string;
  priceTitle: string;
  quantityTitle: string;
  theme: ThemeData;
  sectionName: string;
  loadMore: () => void;
  hasMore: boolean;
  lists: readonly TradeRow[];
}

/**
 * memo compares each prop by identity, so the column titles arrive as three strings and not as an
 * array, which would be new in each render of the caller.
 */
const TradeList = memo((props: TradeListProps) => {
  const { timeTitle, priceTitle, quantityTitle, theme, sectionName, loadMore, hasMore, lists } =
    props;
  const { ground, surface, text, textSoft, line } = coloursOf(theme);
  // Shared by the title row and the trades, so that their columns line up.
  const row = (texts: readonly string[], color: string) => (
    <View style={[styles.row, { borderColor: line }]}>
      {texts.map((value, column) => (
        <Text
          // biome-ignore lint/suspicious/noArrayIndexKey: the columns never move
          key={column}
          style={[styles.text, columnStyles[column], { color }]}
        >
          {value}
        </Text>
      ))}
    </View>
  );
  // Rows have no id, so their index is the key, which suits a list that grows at its end. The
  // footer shows the loading view as long as hasMore is true. Reaching the end calls loadMore
  // without checking hasMore, so loadMore has to cope with calls after the last page.
  return (
    <SectionList
      sections={[{ data: lists }]}
      keyExtractor={(_, index) => String(index)}
      renderItem={({ item: { time, price, quantity } }) => row([time, price, quantity], text)}
      renderSectionHeader={() => (
        <View style={{ backgroundColor: surface }}>
          <View style={[styles.divider, { backgroundColor: ground }]} />
          <Text style={[styles.name, { color: text }]}>{sectionName}</Text>
          {row([timeTitle, priceTitle, quantityTitle], textSoft)}
        </View>
      )}
      stickySectionHeadersEnabled
      ListHeaderComponent={ListHeaderSlot}
      ListFooterComponent={
        hasMore ? <StoreLoadingView style={styles.loading} /> : <View style={styles.end} />
      }
      onEndReached={loadMore}
      onEndReachedThreshold={0.1}
      initialNumToRender={20}
      style={{ backgroundColor: surface }}
    />
  );
});

/**
 * Callers give the titles as one tuple, which replaces the three separate title props of the inner
 * list.
 */
interface TimePriceQuantityListViewProps
  extends Omit<TradeListProps, 'timeTitle' | 'priceTitle' | 'quantityTitle'> {
  /** The titles of the three columns. */
  types: readonly [time: string, price: string, quantity: string];
  /** Renders what scrolls above the list. Its changes don't render the trades again. */
  renderDetailHeader: () => ReactElement;
}

/**
 * Takes the tuple apart before it reaches the memoised list, and keeps the header out of that
 * list's props, since both may be new in each render.
 */
export const TimePriceQuantityListView = ({
  types: [timeTitle, priceTitle, quantityTitle],
  renderDetailHeader,
  ...list
}: TimePriceQuantityListViewProps) => (
  <ListWithHeader header={renderDetailHeader()}>
    <TradeList
      {...list}
      timeTitle={timeTitle}
      priceTitle={priceTitle}
      quantityTitle={quantityTitle}
    />
  </ListWithHeader>
);

/**
 * The three column widths add up to 100% of the row inside its padding.
 */
const styles = StyleSheet.create({
  divider: { height: 3 },
  name: { padding: 12, paddingBottom: 4, fontSize: 15, lineHeight: 20, fontWeight: 'bold' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 40,
    paddingHorizontal: 12,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  text: { fontSize: 12, lineHeight: 16 },
  time: { width: '46%' },
  price: { width: '27%' },
  quantity: { width: '27%', textAlign: 'right' },
  loading: { paddingVertical: 14 },
  end: { height: 20 },
});

/**
 * Looked up by column index, so the order must match the texts given to row: time, price,
 * quantity.
 */
const columnStyles = [styles.time, styles.price, styles.quantity];
