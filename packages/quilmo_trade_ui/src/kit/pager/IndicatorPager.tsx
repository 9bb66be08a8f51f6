/*
 * Combines swipeable pages with an indicator that the caller chooses. Swipes, presses in the
 * indicator and calls through the ref all end in one `setPage`, which stores the index and reports
 * it. The new index then flows back to both the pages and the indicator.
 */
import { type ComponentType, type ReactNode, type Ref, useImperativeHandle, useState } from 'react';
import type { Animated, StyleProp, ViewStyle } from 'react-native';
import { TabView } from 'react-native-tab-view';
import { Constants } from '../text/Constants';

export interface PagerPage {
  /**
   * Identifies the page's route, so it must be unique within the pager.
   */
  key: string;
  title: string;
  children?: ReactNode;
}

export interface PagerIndicatorProps {
  pages: readonly PagerPage[];
  /** The index of the current page. It changes when a swipe has ended. */
  index: number;
  /** The scroll position in pages: 0.5 is halfway between the first two. */
  position: Animated.AnimatedInterpolation<number>;
  setPage: (index: number) => void;
}

export interface IndicatorPagerHandle {
  setPage(index: number): void;
}

interface IndicatorPagerProps {
  ref?: Ref<IndicatorPagerHandle>;
  pages: readonly PagerPage[];
  /**
   * Read only on mounting; later changes don't turn the page.
   */
  initialPage?: number;
  onPageSelected?: (index: number) => void;
  Indicator: ComponentType<PagerIndicatorProps>;
  indicatorPosition?: 'top' | 'bottom';
  style?: StyleProp<ViewStyle>;
}

export const IndicatorPager = ({
  ref,
  pages,
  initialPage = 0,
  onPageSelected,
  Indicator,
  indicatorPosition = 'top',
  style,
}: IndicatorPagerProps) => {
  const [index, setIndex] = useState(initialPage);
  const setPage = (next: number) => {
    // Setting page 1 while page 1 is current does nothing, so `onPageSelected` hears only of real
    // changes.
    if (next !== index) {
      setIndex(next);
      onPageSelected?.(next);
    }
  };
  // Without a dependency list the handle is renewed after each render. A handle kept from the
  // first render would compare with an outdated `index`.
  useImperativeHandle(ref, () => ({ setPage }));
  return (
    <TabView
      navigationState={{ index, routes: pages.map((page) => ({ key: page.key, page })) }}
      onIndexChange={setPage}
      renderTabBar={({ position }) => (
        <Indicator pages={pages} index={index} position={position} setPage={setPage} />
      )}
      renderScene={({ route }) => route.page.children}
      tabBarPosition={indicatorPosition}
      initialLayout={{ width: Constants.screenWidth }}
      style={style}
    />
  );
};
