/*
 * Draws the strip of tabs below the chart. It keeps no state: the parent passes the selected tab
 * and gets each press through `setPageTabType`. A fixed table gives the order and titles, and a
 * filter at each render leaves out tabs that don't apply.
 */
import { coloursOf, Text, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { memo } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { Constants } from '../device/Constants';
import type { AppMessageId } from '../messages/en';
import { TAB_STRIP_HEIGHT } from './pageGeometry';
import { isTabOffered, MarketPageTabType } from './pageTabs';

interface PageTabViewProps {
  exchange: string;
  showTrade: boolean;
  pageTabType: MarketPageTabType;
  setPageTabType: (tab: MarketPageTabType) => void;
}

const { trade, exchanges, market, money, pedia } = MarketPageTabType;

const TABS: readonly [MarketPageTabType, titleId: AppMessageId][] = [
  [trade, 'coin_tab_trade'],
  [exchanges, 'watchlist_tab_exchanges'],
  [market, 'coin_tab_market'],
  [money, 'coin_tab_money'],
  [pedia, 'coin_tab_info'],
];

/**
 * `memo` helps only while the props stay equal, so the parent should pass a stable
 * `setPageTabType`, such as a state setter; a new function at each render would defeat it.
 */
export const PageTabView = memo(
  ({ exchange, showTrade, pageTabType, setPageTabType }: PageTabViewProps) => {
    const str = useStr();
    const styles = useStyle(createStyles);
    // The trade tab needs both `showTrade` and the exchange's support, the others just the
    // support. With `showTrade` false, at most four of the five tabs remain.
    const tabs = TABS.filter(
      ([tab]) => (tab !== trade || showTrade) && isTabOffered(tab, exchange),
    );

    return (
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        style={styles.strip}
        contentContainerStyle={styles.tabs}
        role="tablist"
      >
        {tabs.map(([tab, titleId]) => {
          // If the selected tab was filtered out, no tab is marked; the coin page avoids this by
          // switching to the exchanges tab.
          const isSelected = tab === pageTabType;
          return (
            <Pressable
              key={tab}
              style={styles.tab}
              role="tab"
              aria-selected={isSelected}
              onPress={() => setPageTabType(tab)}
            >
              <Text style={[styles.text, isSelected && styles.selectedText]} numberOfLines={1}>
                {str(titleId)}
              </Text>
              <View style={[styles.bar, isSelected && styles.selectedBar]} />
            </Pressable>
          );
        })}
      </ScrollView>
    );
  },
);

/**
 * The bar takes its 2 points of height and 3 of margin on unselected tabs too, just without a
 * colour, so the titles don't move when the selection changes.
 */
const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    strip: {
      height: TAB_STRIP_HEIGHT,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colours.line,
    },
    tabs: { paddingHorizontal: 6 },
    tab: { height: '100%', paddingHorizontal: 10, alignItems: 'center', justifyContent: 'center' },
    text: { fontSize: 14, lineHeight: 20, color: colours.textSoft },
    selectedText: { fontWeight: Constants.bold, color: colours.brand },
    bar: { width: 16, height: 2, marginTop: 3, borderRadius: 1 },
    selectedBar: { backgroundColor: colours.brand },
  });
};
