import { StoreLoadingView } from '@kestrelvane/quilmo_trade_ui';
import { coloursOf, Text, type ThemeData } from '@kestrelvane/ui_base';
import type { ReactElement } from 'react';
import { SectionList, StyleSheet, View } from 'react-native';

/** One trade, formatted for display. */
export interface TradeRow {
  time: string;
  price: string;
  quantity: string;
}

interface TimePriceQuantityListViewProps {
  /** The titles of the three columns. */
  types: readonly [string, string, string];
  theme: ThemeData;
  sectionName: string;
  renderDetailHeader: () => ReactElement;
  loadMore: () => void;
  hasMore: boolean;
  lists: readonly TradeRow[];
}

/** The list of a bot's trades. The header above scrolls with the list. */
export const TimePriceQuantityListView = ({
  types,
  theme,
  sectionName,
  renderDetailHeader,
  loadMore,
  hasMore,
  lists,
}: TimePriceQuantityListViewProps) => {
  const { ground, surface, text, textSoft, line } = coloursOf(theme);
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
  return (
    <SectionList
      sections={[{ data: lists }]}
      keyExtractor={(_, index) => String(index)}
      renderItem={({ item: { time, price, quantity } }) => row([time, price, quantity], text)}
      renderSectionHeader={() => (
        <View style={{ backgroundColor: surface }}>
          <View style={[styles.divider, { backgroundColor: ground }]} />
          <Text style={[styles.name, { color: text }]}>{sectionName}</Text>
          {row(types, textSoft)}
        </View>
      )}
      stickySectionHeadersEnabled
      ListHeaderComponent={renderDetailHeader()}
      ListFooterComponent={
        hasMore ? <StoreLoadingView style={styles.loading} /> : <View style={styles.end} />
      }
      onEndReached={loadMore}
      onEndReachedThreshold={0.1}
      initialNumToRender={20}
      style={{ backgroundColor: surface }}
    />
  );
};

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

const columnStyles = [styles.time, styles.price, styles.quantity];
