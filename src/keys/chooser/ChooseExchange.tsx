import { PullToRefresh, StoreLoadingView, useRouteParams } from '@kestrelvane/quilmo_trade_ui';
import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect, useState } from 'react';
import { FlatList, StyleSheet } from 'react-native';
import { useCloseOnSignOut } from '../../account/useCloseOnSignOut';
import { Constants } from '../../device/Constants';
import type { TradeRouterName } from '../../navigation/routeNames';
import { AddKeyButton } from '../AddKeyButton';
import { useKeyBalances } from '../useKeyBalances';
import { ExchangeItem } from './ExchangeItem';

interface ChooseExchangeParams {
  /** The trading page that opened this one. */
  from: TradeRouterName;
}

/** Lets the user choose the key and market for the trading pages. */
export const ChooseExchangePage = () => {
  const navigation = useNavigation();
  const { from } = useRouteParams<ChooseExchangeParams>();
  const [stamp, setStamp] = useState(0);
  const keyBalances = useKeyBalances(stamp);
  useCloseOnSignOut();

  useLayoutEffect(() => {
    navigation.setOptions({ headerRight: () => <AddKeyButton /> });
  }, [navigation]);

  if (keyBalances.length === 0) return <StoreLoadingView />;
  return (
    <FlatList
      data={keyBalances}
      keyExtractor={({ keyInfo }) => keyInfo.key_id}
      contentContainerStyle={styles.list}
      refreshControl={<PullToRefresh onRefresh={() => setStamp(Date.now())} />}
      renderItem={({ item }) => <ExchangeItem item={item} from={from} />}
    />
  );
};

export default ChooseExchangePage;

const styles = StyleSheet.create({
  list: { padding: 15, paddingBottom: Constants.bottomOffset },
});
