/*
 * Lists the user's keys, with a button in the header to add another. Until the keys are known it
 * shows a loading view; after that, an empty list means that there really are no keys, and
 * `ApiKeyEmptyView` takes its place.
 */
import { MovedRowsShield, RowShield, StoreLoadingView } from '@kestrelvane/quilmo_trade_ui';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { useLayoutEffect } from 'react';
import { FlatList, StyleSheet } from 'react-native';
import { Constants } from '../../device/Constants';
import { useSignChecker } from '../../navigation/useSignChecker';
import type { KeyInfo } from '../../store/AppStoreState';
import { useKeyInfoList } from '../../store/keyInfoSlice';
import { AddKeyButton } from '../AddKeyButton';
import { useAreKeysKnown } from '../useAreKeysKnown';
import { ApiKeyEmptyView } from './ApiKeyEmptyView';
import { ApiKeyItemView } from './ApiKeyItemView';

/**
 * The shield around the list and the list itself both use this function, so that they identify a
 * row by the same id.
 */
const keyOf = ({ key_id }: KeyInfo) => key_id;

export const ApiKeyManagerPage = () => {
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const areKeysKnown = useAreKeysKnown();
  const { keyInfos } = useKeyInfoList();
  useSignChecker();

  // A layout effect sets the button before the first paint, so the header doesn't appear without
  // it.
  useLayoutEffect(() => {
    navigation.setOptions({ headerRight: () => <AddKeyButton /> });
  }, [navigation]);

  // This return has to stay below all hooks, because React requires the same hooks in each render.
  if (!areKeysKnown) return <StoreLoadingView />;
  return (
    <MovedRowsShield rowIds={keyInfos.map(keyOf)}>
      <FlatList
        data={keyInfos}
        keyExtractor={keyOf}
        contentContainerStyle={styles.list}
        ListEmptyComponent={ApiKeyEmptyView}
        renderItem={({ item }) => (
          <>
            <ApiKeyItemView keyInfo={item} />
            <RowShield />
          </>
        )}
      />
    </MovedRowsShield>
  );
};

export default ApiKeyManagerPage;

const styles = StyleSheet.create({
  list: { paddingHorizontal: 16, paddingBottom: Constants.bottomOffset },
});
