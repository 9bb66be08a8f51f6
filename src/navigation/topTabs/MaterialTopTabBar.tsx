/*
 * Draws a horizontal row of tab labels whose widths are set from a hidden measurement. Before the
 * first one ends, no widths are known and the labels size themselves, while LabelMeasure lays out
 * each title in both styles. Its result is stored and padded, and then drives the label widths,
 * the choice whether the row scrolls, the scroll target and the focus mark. The bar's own width
 * arrives separately through its layout, and scrolling waits for both. New titles start a new
 * measurement; the old widths stay in use until it ends.
 */
import { coloursOf, Text, type ThemeData, useStyle } from '@kestrelvane/ui_base';
import { type ReactNode, useEffect, useMemo, useRef, useState } from 'react';
import {
  type Animated,
  Pressable,
  ScrollView,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { Constants } from '../../device/Constants';
import { FocusMark } from './FocusMark';
import { LabelMeasure } from './LabelMeasure';
import { labelStyles } from './labelStyles';
import { getScrollTarget, isTooWide, type LabelWidths } from './tabLabels';

interface TabRoute {
  key: string;
  name: string;
}

interface TabDescriptor {
  options: { title?: string; tabBarLabel?: unknown };
}

interface MaterialTopTabBarProps {
  navigationState: { routes: readonly TabRoute[]; index: number };
  descriptors: Record<string, TabDescriptor>;
  jumpTo: (key: string) => void;
  /** The pager's position as the index of a page; a fraction while the pager moves. */
  position: Animated.AnimatedInterpolation<number>;
  style?: StyleProp<ViewStyle>;
  labelPadding?: number;
  labelDistance?: number;
  badgeRight?: number;
  renderBadge?: (label: { route: TabRoute; focused: boolean }) => ReactNode;
}

/**
 * A route without a descriptor gives an empty title. So does a `tabBarLabel` that isn't a string,
 * if `title` is missing too.
 */
const getTitle = ({ title, tabBarLabel }: TabDescriptor['options'] = {}): string =>
  title ?? (typeof tabBarLabel === 'string' ? tabBarLabel : '');

/** The points that are added to a title's measured width, so that rounding never cuts the title. */
const SLACK = 2;

/** A row of tab labels. The focused label is larger, and scrolls into view. */
export const MaterialTopTabBar = ({
  navigationState: { routes, index: focusedIndex },
  descriptors,
  jumpTo,
  position,
  style,
  labelPadding = 10,
  labelDistance = 0,
  badgeRight = 0,
  renderBadge,
}: MaterialTopTabBarProps) => {
  const styles = useStyle(createStyles);
  const row = useRef<ScrollView>(null);
  // A ref, so that scroll events don't render the bar. The effect below reads the offset only when
  // it runs.
  const scrollOffset = useRef(0);
  const [barWidth, setBarWidth] = useState(0);

  const titles = routes.map(({ key }) => ({ key, title: getTitle(descriptors[key]?.options) }));
  // Changes when a title is renamed, added or moved. Widths are matched to routes by index, so
  // they would belong to the wrong titles after a move.
  const titlesKey = titles.map(({ title }) => title).join('\n');
  const [measured, setMeasured] = useState<{ titles: string; widths: LabelWidths[] }>();
  // The memo keeps the array's identity. Without it, the effect below would run after every
  // render, and could pull back a row that the user has scrolled by hand.
  const labelInfos = useMemo(
    () => measured?.widths.map((widths) => padLabel(widths, labelPadding)) ?? [],
    [measured, labelPadding],
  );
  // While the bar's width is still 0, measured labels would count as too wide.
  const scrollable = barWidth > 0 && isTooWide(labelInfos, barWidth);

  useEffect(() => {
    if (!scrollable) return;
    // Example: with four labels 100 wide (120 focused), a bar of 250, no gap and offset 0,
    // focusing index 2 gives 70. The label ends at 320, its neighbour doesn't fit, and 320 - 250 =
    // 70.
    const target = getScrollTarget(labelInfos, {
      index: focusedIndex,
      barWidth,
      scrollOffset: scrollOffset.current,
      gap: labelDistance,
    });
    // 0 is a valid target, the start of the row, hence the comparison with undefined.
    if (target !== undefined) row.current?.scrollTo({ x: target, animated: true });
  }, [scrollable, labelInfos, focusedIndex, barWidth, labelDistance]);

  return (
    <View
      style={[styles.bar, style]}
      onLayout={({ nativeEvent }) => setBarWidth(nativeEvent.layout.width)}
    >
      <ScrollView
        ref={row}
        horizontal
        role="tablist"
        showsHorizontalScrollIndicator={false}
        scrollEnabled={scrollable}
        scrollEventThrottle={16}
        onScroll={({ nativeEvent }) => {
          scrollOffset.current = nativeEvent.contentOffset.x;
        }}
      >
        {routes.map((route, index) => {
          const focused = index === focusedIndex;
          // Undefined before the first measurement, and for a tab added since the last one; the
          // layout then decides the width.
          const label = labelInfos[index];
          return (
            <Pressable
              key={route.key}
              role="tab"
              aria-selected={focused}
              style={[
                styles.label,
                {
                  width: focused ? label?.focusedWidth : label?.width,
                  paddingHorizontal: labelPadding,
                  marginLeft: index === 0 ? 0 : labelDistance,
                },
              ]}
              onPress={() => jumpTo(route.key)}
            >
              <Text
                numberOfLines={1}
                ellipsizeMode="clip"
                style={[styles.title, focused ? styles.focusedTitle : styles.plainTitle]}
              >
                {titles[index]?.title}
              </Text>
              {renderBadge && (
                <View style={[styles.badge, { right: badgeRight }]}>
                  {renderBadge({ route, focused })}
                </View>
              )}
            </Pressable>
          );
        })}
        <FocusMark position={position} labelDistance={labelDistance} labelInfos={labelInfos} />
      </ScrollView>
      {measured?.titles !== titlesKey && (
        <LabelMeasure
          key={titlesKey}
          labels={titles}
          onMeasured={(widths) => setMeasured({ titles: titlesKey, widths })}
        />
      )}
    </View>
  );
};

/**
 * A width in React Native includes the padding, so both sides are added: a title measured as 50
 * with a padding of 10 gets 50 + 2 + 20 = 72.
 */
const padLabel = ({ width, focusedWidth }: LabelWidths, padding: number): LabelWidths => ({
  width: width + SLACK + 2 * padding,
  focusedWidth: focusedWidth + SLACK + 2 * padding,
});

/**
 * The fonts must come from `labelStyles`, which LabelMeasure uses too. A font size changed only
 * here would make the measured widths wrong.
 */
const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    bar: { height: Constants.NavigatorTopBarHeight, overflow: 'hidden' },
    label: { height: Constants.NavigatorTopBarHeight, justifyContent: 'center' },
    title: { textAlign: 'center' },
    plainTitle: { ...labelStyles.plain, color: colours.textSoft },
    focusedTitle: { ...labelStyles.focused, color: colours.text },
    badge: { position: 'absolute', top: 0 },
  });
};
