/*
 * Shows the user's total balance above the favourites, and opens the portfolio at a press. The
 * balances of the keys come in as a prop, while the balance from the start of the day is read by
 * hooks here. Both go to `TotalBalanceView`, together with the setting that hides the figures.
 */
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { memo } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import type { KeyBalance } from '../../keys/balances/keyBalances';
import { MainRouterName, TradeRouterName } from '../../navigation/routeNames';
import { TotalBalanceView } from '../../portfolio/TotalBalanceView';
import { useCurrentBalance } from '../../portfolio/useCurrentBalance';
import { useKeyHistoryBalanceMap } from '../../portfolio/useKeyHistoryBalanceMap';
import { useTodayInitBalance } from '../../portfolio/useTodayInitBalance';
import { useHideBalance } from '../../widgets/useHideBalance';

/**
 * The page passes this height to its list next to the element, and the style below uses it too, so
 * both follow a change here.
 */
export const BALANCE_HEADER_HEIGHT = 70;

interface BalanceHeaderProps {
  keyBalances: KeyBalance[];
}

/**
 * The page renders again at new prices; `memo` lets it skip this header while `keyBalances` is the
 * same array.
 */
export const BalanceHeader = memo(({ keyBalances }: BalanceHeaderProps) => {
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const todayInitBalance = useTodayInitBalance(useKeyHistoryBalanceMap());
  const currentBalance = useCurrentBalance(keyBalances);
  const [hideBalance, setHideBalance] = useHideBalance();

  return (
    <Pressable
      style={styles.header}
      // The header isn't a single accessible element, because that would hide the buttons inside
      // from screen readers.
      accessible={false}
      onPress={() =>
        navigation.navigate(MainRouterName.Trade, { screen: TradeRouterName.Portfolio })
      }
    >
      <TotalBalanceView
        currentBalance={currentBalance}
        todayInitBalance={todayInitBalance}
        hideBalance={hideBalance}
        setHideBalance={setHideBalance}
      />
    </Pressable>
  );
});

const styles = StyleSheet.create({
  header: { height: BALANCE_HEADER_HEIGHT, paddingHorizontal: 16, paddingVertical: 10 },
});
