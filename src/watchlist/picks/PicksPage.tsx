/*
 * Builds the page of the favourites: it loads the balances and the items, sorts the items by the
 * stored order, and hands them to `RowList`. One `refreshStamp` drives the reloading, as both data
 * hooks receive it and `refresh` raises it. `items` is undefined until the favourites are known;
 * until then, the list is empty and both the footer and the pull-to-refresh show that it is
 * loading.
 */
import { PullToRefresh } from '@kestrelvane/quilmo_trade_ui';
import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useKeyBalances } from '../../keys/balances/useKeyBalances';
import { syncFavoriteSymbolListFromServer } from '../../markets/favouriteSymbols';
import { PickSort } from '../../markets/symbolPick/PickSort';
import { useAccountInfo } from '../../store/accountSlice';
import { useKeyInfoList } from '../../store/keyInfoSlice';
import { useStringValue } from '../../widgets/storageHooks';
import { RowList } from '../RowList';
import { BALANCE_HEADER_HEIGHT, BalanceHeader } from './BalanceHeader';
import type { PickItem } from './PickItem';
import { PickItemView } from './PickItemView';
import { PicksEmptyView } from './PicksEmptyView';
import { PicksHeader } from './PicksHeader';
import { pairKey } from './pickMarks';
import { sortPickItems } from './sortPickItems';
import { usePickItems } from './usePickItems';

/**
 * Like `renderRow`, this stands outside the component, so that it is the same function at each
 * render.
 */
const keyOf = ({ symbol }: PickItem) => pairKey(symbol);
const renderRow = (item: PickItem) => <PickItemView {...item} />;
/**
 * One shared array, so that the list gets the same empty value even if the memo runs again during
 * loading.
 */
const NONE: readonly PickItem[] = [];

export const PicksPage = () => {
  const [refreshStamp, setRefreshStamp] = useState(0);
  const keyBalances = useKeyBalances(refreshStamp);
  const items = usePickItems(keyBalances, refreshStamp);
  // The stored string may be none of the `PickSort` values; `sortPickItems` then leaves the order
  // as it is.
  const [sort, setSort] = useStringValue('picks_sort', PickSort.priceDesc);
  const sorted = useMemo(() => (items ? sortPickItems(items, sort) : NONE), [items, sort]);
  const { userId } = useAccountInfo();
  const { keyInfos } = useKeyInfoList();
  // The balance needs both a signed-in user and at least one key.
  const showBalance = Boolean(userId) && keyInfos.length > 0;
  const balanceHeader = {
    element: <BalanceHeader keyBalances={keyBalances} />,
    height: BALANCE_HEADER_HEIGHT,
  };

  const refresh = () => {
    // Fetches the favourites into the store. After a failure, they stay unchanged.
    if (userId) syncFavoriteSymbolListFromServer(userId).subscribe({ error: () => {} });
    // This doesn't wait for the favourites, and also happens without a user.
    setRefreshStamp(Date.now());
  };

  return (
    <RowList
      items={sorted}
      keyOf={keyOf}
      renderRow={renderRow}
      header={sorted.length > 0 ? <PicksHeader sort={sort} setSort={setSort} /> : undefined}
      top={showBalance ? balanceHeader : undefined}
      footer={
        sorted.length > 0 ? <View style={styles.footer} /> : <PicksEmptyView loading={!items} />
      }
      refreshControl={<PullToRefresh refreshing={!items} onRefresh={refresh} />}
    />
  );
};

const styles = StyleSheet.create({ footer: { height: 48 } });
