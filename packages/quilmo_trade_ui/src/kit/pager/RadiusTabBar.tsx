/*
 * Keeps one index for both the pages and the tab bar, so a swipe or a press moves both. Each route
 * carries its entry, whose children become the page.
 */
import { useState } from 'react';
import { TabView } from 'react-native-tab-view';
import { UiUtils } from '../text/UiUtils';
import { TabBarComponent, type TabEntry } from './TabBarComponent';

interface RadiusTabBarProps {
  initPosition?: number;
  /**
   * Entries must be ordered by `index`, since the pager counts array positions.
   */
  data: readonly TabEntry[];
}

/** A tab bar with swipeable pages. */
export const RadiusTabBar = ({ initPosition = 0, data }: RadiusTabBarProps) => {
  const [index, setIndex] = useState(initPosition);
  return (
    <TabView
      navigationState={{
        index,
        routes: data.map((entry) => ({ key: String(entry.index), entry })),
      }}
      onIndexChange={setIndex}
      renderTabBar={() => <TabBarComponent data={data} defaultIndex={index} setPage={setIndex} />}
      renderScene={({ route }) => route.entry.children}
      initialLayout={{ width: UiUtils.screenWidth }}
    />
  );
};
