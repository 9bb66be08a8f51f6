/*
 * Shows the three rank lists as scrolling pages that differ only in their tab, row view and key.
 * Each page keeps a refresh stamp, hands it to `useRanks`, and passes the resulting entries to the
 * shared `RankList`. Pulling the list down sets a new stamp, which makes `useRanks` fetch again.
 * Undefined entries mean that the list is loading, while an empty array means that there is
 * nothing to show.
 */
import { LoadingView, PullToRefresh } from '@kestrelvane/quilmo_trade_ui';
import { coloursOf, Text, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { type ReactElement, useState } from 'react';
import { FlatList, StyleSheet } from 'react-native';
import type { HotPairEntry, RankEntry } from './rankRecords';
import { GainerItemView, HotItemView, WhaleItemView } from './rankRows';
import { RankTab, useRanks } from './useRanks';

interface RankListProps<Entry> {
  /** The rows of the rank list; undefined until the service has answered. */
  entries: readonly Entry[] | undefined;
  /**
   * Needn't be unique, since the list appends the row's index.
   */
  keyOf: (entry: Entry) => string;
  renderRow: (entry: Entry) => ReactElement;
  onRefresh: () => void;
}

/**
 * `FlatList` treats undefined data as empty and would show its empty text during loading as well.
 * The header, the empty text and the footer therefore each test `entries`: first only the loading
 * view appears, later the footer, with the empty text if there are no rows.
 */
function RankList<Entry>({ entries, keyOf, renderRow, onRefresh }: RankListProps<Entry>) {
  const str = useStr();
  const styles = useStyle(createStyles);
  return (
    <FlatList
      data={entries}
      // The row's key includes its index, because the service may list a user twice.
      keyExtractor={(entry, index) => `${keyOf(entry)}_${index}`}
      renderItem={({ item }) => renderRow(item)}
      refreshControl={<PullToRefresh onRefresh={onRefresh} />}
      contentContainerStyle={styles.list}
      ListHeaderComponent={entries ? null : <LoadingView style={styles.loading} />}
      ListEmptyComponent={entries ? <Text style={styles.empty}>{str('no_data')}</Text> : null}
      ListFooterComponent={entries ? <Text style={styles.note}>{str('bot_rank_tips')}</Text> : null}
    />
  );
}

/**
 * `join` turns null and undefined into empty text, so an entry without a rank or a name still gets
 * a key: one with only the pair BTC/USDT gives '___BTC_USDT_'.
 */
const orderKey = ({ rank, apr, account, order }: RankEntry) =>
  [rank, apr, account, order.base, order.quote, order.apr].join('_');

const pairKey = ({ rank, apr, account, base, quote }: HotPairEntry) =>
  [rank, apr, account, base, quote].join('_');

/** The latest bots of the month's most successful users. */
export const WhaleLatestPage = () => {
  // Starts at 0 for the first fetch. The time of a pull serves only as a value that differs from
  // the last one.
  const [stamp, setStamp] = useState(0);
  return (
    <RankList
      entries={useRanks(RankTab.whaleLatest, stamp)}
      keyOf={orderKey}
      renderRow={(entry) => <WhaleItemView data={entry} />}
      onRefresh={() => setStamp(Date.now())}
    />
  );
};

/** The pairs that most people trade today. */
export const HotListPage = () => {
  const [stamp, setStamp] = useState(0);
  return (
    <RankList
      entries={useRanks(RankTab.hot, stamp)}
      keyOf={pairKey}
      renderRow={(entry) => <HotItemView botHot={entry} />}
      onRefresh={() => setStamp(Date.now())}
    />
  );
};

/** The bots that have earned most today. */
export const GainerPage = () => {
  const [stamp, setStamp] = useState(0);
  return (
    <RankList
      entries={useRanks(RankTab.gainer, stamp)}
      keyOf={orderKey}
      renderRow={(entry) => <GainerItemView data={entry} />}
      onRefresh={() => setStamp(Date.now())}
    />
  );
};

/**
 * A function of the theme, not a constant, because the empty text and the note take their colour
 * from it.
 */
const createStyles = (theme: ThemeData) => {
  const { textSoft } = coloursOf(theme);
  return StyleSheet.create({
    list: { paddingBottom: 24 },
    loading: { height: 200 },
    empty: { paddingVertical: 48, fontSize: 14, textAlign: 'center', color: textSoft },
    note: {
      marginTop: 16,
      marginHorizontal: 24,
      fontSize: 12,
      lineHeight: 16,
      textAlign: 'center',
      color: textSoft,
    },
  });
};
