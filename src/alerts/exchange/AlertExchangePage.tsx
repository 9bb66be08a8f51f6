import { LoadingView } from '@kestrelvane/quilmo_trade_ui';
import { requestWithRetry } from '@kestrelvane/trade_lib';
import { useStyle } from '@kestrelvane/ui_base';
import { useNavigation } from '@react-navigation/native';
import { useEffect, useMemo, useRef, useState } from 'react';
import { FlatList } from 'react-native';
import { defer } from 'rxjs';
import { queryExchange } from '../../device/nativeHelpers';
import { createExchangeCompare } from '../../markets/search/searchOrder';
import { useRouteParams } from '../../navigation/useRouteParams';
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
  const [known, setKnown] = useState<readonly string[]>([]);
  const isChosen = useRef(false);

  useEffect(() => {
    // Retries the query: a browser must first load the list of markets, and may be offline.
    const subscription = requestWithRetry(() => defer(queryExchange), {
      name: 'exchanges',
    }).subscribe(setKnown);
    return () => subscription.unsubscribe();
  }, []);

  const own = useMemo(() => keyInfos.map(({ exchange }) => exchange), [keyInfos]);
  const exchanges = useMemo(() => [...known].sort(createExchangeCompare(own)), [known, own]);

  const choose = (exchange: string) => {
    // Ignores a second tap during the closing animation, which would close the alert's form, too.
    if (isChosen.current) return;
    isChosen.current = true;
    setExchange?.(exchange);
    navigation.goBack();
  };

  if (known.length === 0) return <LoadingView />;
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
