/*
 * Lists the user's exchange keys for `ExchangeItem` to draw, which also handles the choice of a
 * market. The balances come from `useKeyBalances`, the largest first, and pass through
 * `useSteadyOrder`, which holds the rows in place from the first known balance on. Pulling the
 * list down calls `refreshKeys` and changes the stamp, which makes the balances load again.
 */
import {
  MovedRowsShield,
  PullToRefresh,
  RowShield,
  StoreLoadingView,
  useRouteParams,
} from '@kestrelvane/quilmo_trade_ui';
import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect, useState } from 'react';
import { FlatList, StyleSheet } from 'react-native';
import { useCloseOnSignOut } from '../../account/useCloseOnSignOut';
import { Constants } from '../../device/Constants';
import type { TradeRouterName } from '../../navigation/routeNames';
import { AddKeyButton } from '../AddKeyButton';
import type { KeyBalance } from '../balances/keyBalances';
import { useKeyBalances } from '../balances/useKeyBalances';
import { ApiKeyEmptyView } from '../manager/ApiKeyEmptyView';
import { refreshKeys } from '../refreshKeys';
import { useAreKeysKnown } from '../useAreKeysKnown';
import { ExchangeItem } from './ExchangeItem';

const keyOf = ({ keyInfo }: KeyBalance) => keyInfo.key_id;

interface ChooseExchangeParams {
  /** The trading page that opened this one. */
  from: TradeRouterName;
}

/**
 * Keeps the order in which the keys were first listed with balances, so that no account moves under
 * the user's finger when another balance arrives. New keys follow at the end.
 */
function useSteadyOrder(keyBalances: readonly KeyBalance[]): readonly KeyBalance[] {
  // Ids of keys that have gone stay here. They do no harm, since only listed keys are looked up,
  // and a key that returns gets its old place back.
  const [order, setOrder] = useState<readonly string[]>([]);
  // Until one balance is known, the list passes through unchanged and no order is stored, because
  // it can't be sorted by value yet.
  const hasOrder = order.length > 0 || keyBalances.some(({ balance }) => balance);
  if (!hasOrder) return keyBalances;
  const newIds = keyBalances.map(keyOf).filter((id) => !order.includes(id));
  // Setting state while rendering makes React render again at once, before the rows. The next pass
  // finds no new ids, so this ends. In the current pass a new key has position -1, but that result
  // is discarded.
  if (newIds.length > 0) setOrder([...order, ...newIds]);
  const positionOf = (each: KeyBalance) => order.indexOf(keyOf(each));
  // Sorts a copy, because `sort` works in place and the list is memoized by `useKeyBalances`.
  return [...keyBalances].sort((one, other) => positionOf(one) - positionOf(other));
}

/** Lets the user choose the key and market for the trading pages. */
export const ChooseExchangePage = () => {
  const navigation = useNavigation();
  const { from } = useRouteParams<ChooseExchangeParams>();
  const [stamp, setStamp] = useState(0);
  const keyBalances = useSteadyOrder(useKeyBalances(stamp));
  const areKeysKnown = useAreKeysKnown();
  useCloseOnSignOut();

  useLayoutEffect(() => {
    navigation.setOptions({ headerRight: () => <AddKeyButton /> });
  }, [navigation]);

  const refresh = () => {
    refreshKeys();
    // The time serves only as a new value: the effects in `useKeyBalances` depend on the stamp.
    setStamp(Date.now());
  };

  // An empty list can mean that there are no keys or that they haven't loaded, so it alone doesn't
  // justify the offer to import one.
  if (keyBalances.length === 0) return areKeysKnown ? <ApiKeyEmptyView /> : <StoreLoadingView />;
  return (
    <MovedRowsShield rowIds={keyBalances.map(keyOf)}>
      <FlatList
        data={keyBalances}
        keyExtractor={keyOf}
        contentContainerStyle={styles.list}
        refreshControl={<PullToRefresh onRefresh={refresh} />}
        renderItem={({ item }) => (
          <>
            <ExchangeItem item={item} from={from} />
            <RowShield />
          </>
        )}
      />
    </MovedRowsShield>
  );
};

export default ChooseExchangePage;

const styles = StyleSheet.create({
  list: { padding: 15, paddingBottom: Constants.bottomOffset },
});
