import { LoadingView, useOnce, useRouteParams } from '@kestrelvane/quilmo_trade_ui';
import { useStyle } from '@kestrelvane/ui_base';
import { useNavigation } from '@react-navigation/native';
import { useMemo } from 'react';
import { FlatList } from 'react-native';
import { defer } from 'rxjs';
import { queryExchange } from '../../device/nativeHelpers';
import { createExchangeCompare } from '../../markets/search/searchOrder';
import { usePageQuery } from '../../navigation/usePageQuery';
import { useKeyInfoList } from '../../store/keyInfoSlice';
import { createExchangeStyles, SimpleExchangeItem } from './SimpleExchangeItem';

interface AlertExchangeParams {
  setExchange?: (exchange: string) => void;
}

/** Lets the user choose the exchange whose price an alert watches. */
const AlertExchangePage = () => {
  const styles = useStyle(createExchangeStyles);
  const navigation = useNavigation();
  const { setExchange } = useRouteParams<AlertExchangeParams>();
  const { keyInfos } = useKeyInfoList();
  // Retries the query: a browser must first load the list of markets, and may be offline.
  const known = usePageQuery('exchanges', () => defer(queryExchange), { name: 'exchanges' });

  const own = useMemo(() => keyInfos.map(({ exchange }) => exchange), [keyInfos]);
  const exchanges = useMemo(
    () => [...(known ?? [])].sort(createExchangeCompare(own)),
    [known, own],
  );

  // Only once: a second tap during the closing animation would close the alert's form, too.
  const choose = useOnce((exchange: string) => {
    setExchange?.(exchange);
    navigation.goBack();
  });

  if (!known?.length) return <LoadingView />;
  return (
    <FlatList
      style={styles.page}
      contentContainerStyle={styles.list}
      data={exchanges}
      keyExtractor={(exchange) => exchange}
      renderItem={({ item }) => (
        <SimpleExchangeItem item={item} isBound={own.includes(item)} setExchange={choose} />
      )}
    />
  );
};

export default AlertExchangePage;
