/*
 * Lays out a ranked list of coins whose column titles and rows are supplied by the caller. Order
 * and sort go to useTopListData, which returns the coins and the callbacks for refreshing and
 * loading more; RowList gets these together with the header and footer. The caller must keep the
 * titles in step with what renderRow draws, since nothing here compares them.
 */
import { PullToRefresh, StoreLoadingView } from '@kestrelvane/quilmo_trade_ui';
import { Text, useStr } from '@kestrelvane/ui_base';
import type { ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';
import { Constants } from '../../device/Constants';
import type { CoinCapItem } from '../../markets/CoinCapItem';
import { ListHeader } from '../ListHeader';
import { RowList } from '../RowList';
import { useRowStyles } from '../rowStyles';
import { coinKeyOf } from './coinKeyOf';
import { type TopListOrder, useTopListData } from './useTopListData';

export interface TopListProps {
  order: TopListOrder;
  sort?: 'asc' | 'desc';
  /** The titles of the columns, as message ids. Several titles of one column are joined by "/". */
  columns: Readonly<Record<'left' | 'middle' | 'right', readonly string[]>>;
  /**
   * The index counts from 0 in list order; TopListItemView adds 1 to it to show the position.
   */
  renderRow: (item: CoinCapItem, index: number) => ReactElement;
}

/**
 * The default applies to undefined as well as to a missing prop, so pages can pass on a route's
 * sort without checking it.
 */
export const TopList = ({ order, sort = 'desc', columns, renderRow }: TopListProps) => {
  const str = useStr();
  const styles = useRowStyles();
  const { coinCapItems, hasMore, refresh, loadMore } = useTopListData(order, sort);
  // Translates each id and joins the results, so the ids for rank and coin give one title with a
  // slash between the two words. A single id gives its text alone.
  const titleOf = (ids: readonly string[]) => ids.map((id) => str(id)).join('/');

  return (
    <RowList
      items={coinCapItems}
      keyOf={coinKeyOf}
      renderRow={renderRow}
      header={
        <ListHeader
          left={titleOf(columns.left)}
          middle={titleOf(columns.middle)}
          right={titleOf(columns.right)}
        />
      }
      footer={
        <View style={own.space}>
          {coinCapItems.length === 0 ? (
            <StoreLoadingView style={own.loading} />
          ) : (
            <Text style={[styles.footer, own.footer]}>
              {str(hasMore ? 'ig_trading_loading' : 'no_more_data')}
            </Text>
          )}
        </View>
      }
      refreshControl={<PullToRefresh onRefresh={refresh} />}
      hasMore={hasMore}
      onEndReached={loadMore}
    />
  );
};

/**
 * The bottom padding belongs to the wrapper, so it applies to the loading view and to the text
 * alike.
 */
const own = StyleSheet.create({
  space: { paddingTop: 10, paddingBottom: Constants.bottomOffset },
  loading: { height: 200 },
  footer: { height: 20, lineHeight: 20 },
});
