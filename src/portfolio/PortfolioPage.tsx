/*
 * Chooses between a loading view, a guide for users without keys, and the portfolio. The portfolio
 * takes the balances of the keys, derives the total and the balances per coin from them, and
 * builds the list sections for the chosen tab. Header and list get their data from this one
 * component, so they agree on tab, balances and hiding. Pulling the list down changes a stamp that
 * the loading and syncing hooks receive, which is how a refresh reaches them.
 */
import {
  ListHeaderSlot,
  ListWithHeader,
  PullToRefresh,
  StoreLoadingView,
} from '@kestrelvane/quilmo_trade_ui';
import { memo, useMemo, useState } from 'react';
import { SectionList, StyleSheet } from 'react-native';
import type { KeyBalance } from '../keys/balances/keyBalances';
import { useKeyBalances } from '../keys/balances/useKeyBalances';
import { refreshKeys } from '../keys/refreshKeys';
import { TradeGuideView } from '../keys/TradeGuideView';
import { useAreKeysKnown } from '../keys/useAreKeysKnown';
import { useKeyInfoList } from '../store/keyInfoSlice';
import { useHideBalance } from '../widgets/useHideBalance';
import { useHideSmallHoldings } from '../widgets/useHideSmallHoldings';
import { BalanceHeader } from './BalanceHeader';
import { BalanceItemView } from './BalanceItemView';
import { balanceRowKey, balanceRows, type PortfolioBalanceRow } from './balanceRows';
import { DistributionHeader } from './DistributionHeader';
import { DistributionItemView } from './DistributionItemView';
import { PortfolioHeader } from './PortfolioHeader';
import { type AccountBalancePoint, type AssetBalance, PortfolioTab } from './portfolioRecords';
import { useAssetBalances } from './useAssetBalances';
import { useCurrentBalance } from './useCurrentBalance';
import { useKeyHistoryBalanceMap } from './useKeyHistoryBalanceMap';
import { useSyncHistoryBalanceEffect } from './useSyncHistoryBalanceEffect';
import { useTodayInitBalance } from './useTodayInitBalance';
import { useTodayInitPriceEffect } from './useTodayInitPriceEffect';

/**
 * The list shows one kind at a time: rows of a key in the exchange tab, coins of all keys in the
 * distribution tab.
 */
type Item = PortfolioBalanceRow | AssetBalance;

interface Section {
  /**
   * The key's id, or a fixed name for the section with all coins. The section header also finds
   * the key's balance in `todayInitBalance` by it.
   */
  key: string;
  /** The key whose coins the section shows; undefined in the section with the coins of all keys. */
  keyBalance?: KeyBalance;
  /**
   * May be empty. SectionList still renders the section's header then, which the spinner and the
   * "no data" text depend on.
   */
  data: readonly Item[];
}

/**
 * Tells the kinds apart by a property that only key rows may have. If coin balances also got a
 * `keyInfo`, they would be drawn as key rows.
 */
const isOfKey = (item: Item): item is PortfolioBalanceRow => 'keyInfo' in item;

interface BalanceListProps {
  sections: readonly Section[];
  assetBalances: readonly AssetBalance[] | undefined;
  todayInitBalance: AccountBalancePoint | undefined;
  hideBalance: boolean;
  refresh: (stamp: number) => void;
}

/**
 * `sections` is memoized and `refresh` is a state setter, so these props keep their identity while
 * the data is unchanged and memo can skip the whole list. An inline callback for `refresh` would
 * defeat that.
 */
const BalanceList = memo((props: BalanceListProps) => {
  const { sections, assetBalances, todayInitBalance, hideBalance, refresh } = props;
  const pullDown = () => {
    refreshKeys();
    // The time serves as a value that differs from the last one. Setting an equal value would not
    // render again, and the hooks would miss the pull.
    refresh(Date.now());
  };
  return (
    <SectionList<Item, Section>
      sections={sections}
      keyExtractor={(item) => (isOfKey(item) ? balanceRowKey(item) : item.currency)}
      stickySectionHeadersEnabled={false}
      contentContainerStyle={styles.content}
      refreshControl={<PullToRefresh onRefresh={pullDown} />}
      ListHeaderComponent={ListHeaderSlot}
      renderSectionHeader={({ section: { key, keyBalance, data } }) =>
        keyBalance ? (
          <BalanceHeader
            keyBalance={keyBalance}
            keyTodayInitBalance={todayInitBalance?.balances.find(
              ({ keyInfo }) => keyInfo.key_id === key,
            )}
            haveData={data.length > 0}
            hideBalance={hideBalance}
          />
        ) : (
          <DistributionHeader assetBalances={assetBalances} />
        )
      }
      renderItem={({ item, index, section: { data } }) => {
        // Counts within the section, so the last row of each key closes that key's card.
        const isLast = index === data.length - 1;
        return isOfKey(item) ? (
          <BalanceItemView item={item} isLast={isLast} hideBalance={hideBalance} />
        ) : (
          <DistributionItemView item={item} isLast={isLast} hideBalance={hideBalance} />
        );
      }}
    />
  );
});

/**
 * Kept apart from `PortfolioPage` so that its hooks run only while there are keys. Its state is
 * lost when the last key goes: a key added later starts with the exchange tab and a stamp of 0.
 */
const KeysPortfolio = () => {
  const [refreshStamp, setRefreshStamp] = useState(0);
  const [portfolioTab, setPortfolioTab] = useState<PortfolioTab>(PortfolioTab.exchange);
  const [hideBalance, setHideBalance] = useHideBalance();
  const [hideSmall] = useHideSmallHoldings();

  const keyBalances = useKeyBalances(refreshStamp);
  const currentBalance = useCurrentBalance(keyBalances);
  const histories = useKeyHistoryBalanceMap();
  const todayInitBalance = useTodayInitBalance(histories);
  const assetBalances = useAssetBalances(keyBalances);
  // This hook and the next one return nothing to the page. They share the stamp with
  // `useKeyBalances`, so one pull reaches all three.
  useSyncHistoryBalanceEffect(refreshStamp);
  useTodayInitPriceEffect(keyBalances, refreshStamp);

  const sections = useMemo((): Section[] => {
    if (portfolioTab === PortfolioTab.distribution) {
      // The list needs an array, so undefined becomes an empty one here. The difference isn't
      // lost, because the section's header gets the original `assetBalances`.
      return [{ key: 'asset_distribution', data: assetBalances ?? [] }];
    }
    // Each key keeps its section even if hiding small holdings leaves it without rows: keys with 3
    // and 0 rows give two sections, the second with `haveData` false.
    return keyBalances.map((keyBalance) => ({
      key: keyBalance.keyInfo.key_id,
      keyBalance,
      data: balanceRows(keyBalance, { hideSmall }),
    }));
  }, [portfolioTab, keyBalances, assetBalances, hideSmall]);

  return (
    <ListWithHeader
      header={
        <PortfolioHeader
          histories={histories}
          currentBalance={currentBalance}
          todayInitBalance={todayInitBalance}
          hideBalance={hideBalance}
          setHideBalance={setHideBalance}
          portfolioTab={portfolioTab}
          setPortfolioTab={setPortfolioTab}
        />
      }
    >
      <BalanceList
        sections={sections}
        assetBalances={assetBalances}
        todayInitBalance={todayInitBalance}
        hideBalance={hideBalance}
        refresh={setRefreshStamp}
      />
    </ListWithHeader>
  );
};

export const PortfolioPage = () => {
  const areKeysKnown = useAreKeysKnown();
  const { keyInfos } = useKeyInfoList();
  // Must come before the count. Until the keys are known, an empty list doesn't mean that the user
  // has none, and the guide could appear for a moment.
  if (!areKeysKnown) return <StoreLoadingView />;
  return keyInfos.length === 0 ? <TradeGuideView /> : <KeysPortfolio />;
};

const styles = StyleSheet.create({ content: { paddingBottom: 24 } });
