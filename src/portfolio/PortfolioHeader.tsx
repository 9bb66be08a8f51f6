/*
 * Builds the top of the portfolio: a row for an expired key, a card with the total and its curve,
 * and the tabs. The chosen tab and the hiding of balances belong to the parent. They arrive as
 * props and changes go back through the setters, so the header and the list below it follow the
 * same values. The list of keys is the one thing read from the store here.
 */
import { coloursOf, Text, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { Pressable, StyleSheet, View } from 'react-native';
import { Constants } from '../device/Constants';
import { ExpiredKeyRow } from '../keys/ExpiredKeyRow';
import { useKeyInfoList } from '../store/keyInfoSlice';
import { BalanceCurve } from './BalanceCurve';
import { type AccountBalancePoint, type CurrentBalance, PortfolioTab } from './portfolioRecords';
import { TotalBalanceView } from './TotalBalanceView';
import type { KeyHistoryBalanceMap } from './useKeyHistoryBalanceMap';

/**
 * The order here is the order on screen. `as const` keeps each entry a pair of exact types, so
 * `tab` fits the setter and `title` stays a literal text key.
 */
const tabs = [
  [PortfolioTab.exchange, 'asset_exchange'],
  [PortfolioTab.distribution, 'asset_distribution'],
] as const;

interface PortfolioHeaderProps {
  /**
   * Handed to the curve unchanged, so undefined reaches it too.
   */
  histories: KeyHistoryBalanceMap | undefined;
  currentBalance: CurrentBalance;
  todayInitBalance: AccountBalancePoint | undefined;
  hideBalance: boolean;
  setHideBalance: (hidden: boolean) => void;
  portfolioTab: PortfolioTab;
  setPortfolioTab: (tab: PortfolioTab) => void;
}

export const PortfolioHeader = ({
  histories,
  currentBalance,
  todayInitBalance,
  hideBalance,
  setHideBalance,
  portfolioTab,
  setPortfolioTab,
}: PortfolioHeaderProps) => {
  const str = useStr();
  const styles = useStyle(createStyles);
  const { keyInfos } = useKeyInfoList();
  // `find` stops at the first match: with two expired keys, only the one earlier in the list gets
  // a row. The other one shows up when the first is removed or no longer marked as expired.
  const expired = keyInfos.find(({ isExpired }) => isExpired);

  return (
    <View style={styles.header}>
      {expired && <ExpiredKeyRow keyInfo={expired} color="#F04866" style={styles.expired} />}
      <View style={styles.card}>
        <View style={styles.total}>
          <TotalBalanceView
            currentBalance={currentBalance}
            todayInitBalance={todayInitBalance}
            hideBalance={hideBalance}
            setHideBalance={setHideBalance}
          />
        </View>
        <BalanceCurve
          histories={histories}
          currentBalance={currentBalance}
          hideBalance={hideBalance}
        />
      </View>
      <View style={styles.tabs} role="tablist">
        {tabs.map(([tab, title]) => {
          // Sets the look of the tab as well as `aria-selected`, so that screen readers announce
          // the same tab that is highlighted.
          const isChosen = tab === portfolioTab;
          return (
            <Pressable
              key={tab}
              style={styles.tab}
              role="tab"
              aria-selected={isChosen}
              onPress={() => setPortfolioTab(tab)}
            >
              <Text style={[styles.tabText, isChosen && styles.chosenTabText]}>{str(title)}</Text>
              <View style={[styles.tabLine, isChosen && styles.chosenTabLine]} />
            </Pressable>
          );
        })}
      </View>
    </View>
  );
};

/**
 * The card has no horizontal padding, which leaves its full width to the curve, while the total
 * brings its own 12. `tabLine` takes up its 2 of height in both tabs and gets a colour only in the
 * chosen one, so the titles don't move when the tab changes.
 */
const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    header: { paddingTop: 8 },
    expired: { minHeight: 40, marginHorizontal: 12, marginBottom: 8 },
    card: {
      marginHorizontal: 12,
      paddingVertical: 14,
      borderRadius: 12,
      backgroundColor: colours.surface,
    },
    total: { paddingHorizontal: 12 },
    tabs: { flexDirection: 'row', marginTop: 8, marginHorizontal: 4 },
    tab: { height: 44, paddingHorizontal: 12, alignItems: 'center', justifyContent: 'center' },
    tabText: { fontSize: 14, lineHeight: 20, color: colours.textSoft },
    chosenTabText: { fontWeight: Constants.bold, color: colours.brand },
    tabLine: { width: 26, height: 2, marginTop: 4, borderRadius: 1 },
    chosenTabLine: { backgroundColor: colours.brand },
  });
};
