/*
 * Shows pull-to-refresh on a list long enough to scroll. A pull starts a one-second pretend load,
 * after which the header's count goes up; the rows stay the same.
 */
import { PText, PullToRefresh } from '@kestrelvane/quilmo_trade_ui';
import { useTheme } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { FlatList, StyleSheet } from 'react-native';

/**
 * The index starts at 0, so adding 1 gives 'Order 1' to 'Order 40'.
 */
const rows = Array.from({ length: 40 }, (_, row) => `Order ${row + 1}`);

export const ListParts = () => {
  const theme = useTheme();
  const [refreshes, setRefreshes] = useState(0);
  const [refreshing, setRefreshing] = useState(false);

  const refresh = () => {
    setRefreshing(true);
    setTimeout(() => {
      setRefreshing(false);
      // The updater form adds to the current count; `refreshes` as captured when the pull began
      // could be a second old.
      setRefreshes((count) => count + 1);
    }, 1000);
  };

  return (
    <FlatList
      data={rows}
      refreshControl={<PullToRefresh refreshing={refreshing} onRefresh={refresh} />}
      ListHeaderComponent={
        <PText style={[styles.row, { color: theme.colorText }]}>Refreshed {refreshes} times</PText>
      }
      renderItem={({ item }) => (
        <PText style={[styles.row, { color: theme.colorTextAccent }]}>{item}</PText>
      )}
    />
  );
};

const styles = StyleSheet.create({ row: { padding: 16 } });
