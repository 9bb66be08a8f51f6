import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { Pressable } from 'react-native';
import type { CoinCapItem } from '../../markets/CoinCapItem';
import { openCoinMarketPage } from '../../markets/openCoinMarketPage';
import { useRowStyles } from '../rowStyles';

/** A row for one coin. A tap opens the coin's screen on a market that suits the user. */
export const CoinRow = ({ item, children }: { item: CoinCapItem; children: ReactNode }) => {
  const styles = useRowStyles();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const open = () => {
    openCoinMarketPage(navigation, item.symbol, undefined, undefined, item.name).catch(() => {});
  };
  return (
    <Pressable style={styles.row} role="button" onPress={open}>
      {children}
    </Pressable>
  );
};
