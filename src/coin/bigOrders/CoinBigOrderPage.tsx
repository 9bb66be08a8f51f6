/*
 * Shows today's big trades of one coin as a scrolling table with sticky column titles. The route
 * supplies the coin, `useBigOrders` the trades, and pulling down asks for them again.
 */
import { PullToRefresh, useRouteParams } from '@kestrelvane/quilmo_trade_ui';
import { useStyle } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { SectionList, StyleSheet, View } from 'react-native';
import { Constants } from '../../device/Constants';
import { BigOrderHeader } from './BigOrderHeader';
import { BigOrderItemView } from './BigOrderItemView';
import { createBigOrderStyles } from './bigOrderStyles';
import { type BigOrder, useBigOrders } from './useBigOrders';

/**
 * A row's React key. Includes the index, because two trades of the same second may be identical.
 */
const keyOf = ({ tm, amount }: BigOrder, index: number) => `${tm}-${amount}-${index}`;

/**
 * The list has one section even before the trades have loaded. Its header is rendered without any
 * rows, which is how the spinner and the empty notice get on screen.
 */
const CoinBigOrderPage = () => {
  const styles = useStyle(createBigOrderStyles);
  const { base = '' } = useRouteParams<{ base?: string }>();
  // A pull stores the current time here; the changed number is what tells `useBigOrders` to
  // refresh.
  const [refreshStamp, setRefreshStamp] = useState(0);
  const bigOrders = useBigOrders(base, false, refreshStamp);
  return (
    <SectionList
      style={[own.list, styles.header]}
      sections={[{ data: bigOrders ?? [] }]}
      keyExtractor={keyOf}
      renderItem={({ item }) => <BigOrderItemView bigOrder={item} />}
      renderSectionHeader={() => (
        <BigOrderHeader base={base} loading={!bigOrders} empty={bigOrders?.length === 0} />
      )}
      stickySectionHeadersEnabled
      refreshControl={<PullToRefresh onRefresh={() => setRefreshStamp(Date.now())} />}
      ListFooterComponent={<View style={own.footer} />}
    />
  );
};

export default CoinBigOrderPage;

const own = StyleSheet.create({
  list: { flex: 1 },
  footer: { height: Constants.bottomOffset },
});
