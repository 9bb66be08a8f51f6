import { PullToRefresh, StoreLoadingView } from '@kestrelvane/quilmo_trade_ui';
import { useStr, useTheme } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { useLayoutEffect, useState } from 'react';
import { FlatList, Image, Pressable, StyleSheet } from 'react-native';
import { Constants } from '../../device/Constants';
import addIcon from '../../images/icon/ic_add.png';
import { AppRouterName, type TradeRouterName } from '../../navigation/routeNames';
import { useRouteParams } from '../../navigation/useRouteParams';
import { useKeyBalances } from '../useKeyBalances';
import { ExchangeItem } from './ExchangeItem';

const AddKeyButton = () => {
  const str = useStr();
  const { colorTextAccent } = useTheme();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  return (
    <Pressable
      style={styles.add}
      accessibilityRole="button"
      accessibilityLabel={str('trade_page_import')}
      onPress={() =>
        navigation.navigate(AppRouterName.ImportKeyChooseEx, {
          fromPage: AppRouterName.ApiKeyManager,
        })
      }
    >
      <Image source={addIcon} style={styles.addIcon} tintColor={colorTextAccent} />
    </Pressable>
  );
};

interface ChooseExchangeParams {
  /** The trading page that asks. */
  from: TradeRouterName;
}

/** Lets the user choose the key, and its market, that the trading pages work with. */
export const ChooseExchangePage = () => {
  const navigation = useNavigation();
  const { from } = useRouteParams<ChooseExchangeParams>();
  const [stamp, setStamp] = useState(0);
  const keyBalances = useKeyBalances(stamp);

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
  add: { width: 56, height: 46, alignItems: 'center', justifyContent: 'center' },
  addIcon: { width: 28, height: 28 },
});
