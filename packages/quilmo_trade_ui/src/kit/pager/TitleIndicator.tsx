/*
 * Draws scrollable titles of different widths and a bar that tracks the pager's `position`. Each
 * title reports its centre after layout, and these centres become the points between which the bar
 * moves. Until then the bar has only provisional places.
 */
import { useTheme } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { Animated, Pressable, ScrollView, StyleSheet } from 'react-native';
import { Constants } from '../text/Constants';
import { PText } from '../text/PText';
import type { PagerIndicatorProps } from './IndicatorPager';

const MARK_WIDTH = 6;
const SIDE_PADDING = 15;
/**
 * Used for both the layout and the touch areas, which therefore meet without overlapping.
 */
const GAP = 15;

/**
 * A row of titles, of which the selected one is larger. A short bar below the titles follows each
 * swipe.
 */
export const TitleIndicator = ({ pages, index, position, setPage }: PagerIndicatorProps) => {
  const theme = useTheme();
  // Centres by page key. They are merged one by one with an updater, since several titles may
  // report before the next render. A title changes its size when chosen, so its centre is measured
  // again.
  const [centres, setCentres] = useState<Readonly<Record<string, number>>>({});

  // Left edges of the bar under each title. Titles 40 and 60 wide have centres at 35 and 100,
  // which gives 32 and 97; a `position` of 0.5 puts the bar at 64.5. An interpolation needs at
  // least two points, so a single page uses its plain number and an empty list uses 0.
  const marks = pages.map(({ key }) => (centres[key] ?? 0) - MARK_WIDTH / 2);
  // Moved by `translateX`, since phones can't animate `left` along with a swipe.
  const translateX =
    marks.length > 1
      ? position.interpolate({ inputRange: marks.map((_, page) => page), outputRange: marks })
      : (marks[0] ?? 0);

  return (
    <ScrollView
      horizontal
      role="tablist"
      showsHorizontalScrollIndicator={false}
      style={[styles.bar, { backgroundColor: theme.c_F8F9FB_1 }]}
      contentContainerStyle={styles.titles}
    >
      {pages.map(({ key, title }, page) => {
        const isChosen = page === index;
        return (
          <Pressable
            key={key}
            role="tab"
            aria-selected={isChosen}
            onPress={() => setPage(page)}
            // Enlarges each title's touch area to the middle of the gap between neighbouring
            // titles.
            hitSlop={{ left: page === 0 ? SIDE_PADDING : GAP / 2, right: GAP / 2 }}
            onLayout={({ nativeEvent: { layout } }) =>
              setCentres((known) => ({ ...known, [key]: layout.x + layout.width / 2 }))
            }
            style={styles.title}
          >
            <PText
              style={
                isChosen
                  ? [styles.chosenText, { color: theme.c_292C33_1 }]
                  : [styles.text, { color: theme.c_6E727D_1 }]
              }
            >
              {title}
            </PText>
          </Pressable>
        );
      })}
      <Animated.View
        style={[styles.mark, { backgroundColor: theme.colorText7, transform: [{ translateX }] }]}
      />
    </ScrollView>
  );
};

/**
 * The bar starts at `left: 0` because `translateX` already contains the full distance, including
 * the side padding.
 */
const styles = StyleSheet.create({
  bar: { flexGrow: 0, height: 50 },
  titles: { paddingHorizontal: SIDE_PADDING, gap: GAP },
  title: { height: 50, justifyContent: 'center' },
  text: { fontSize: 14 },
  chosenText: { fontSize: 20, lineHeight: 28, fontWeight: Constants.bold },
  mark: {
    position: 'absolute',
    left: 0,
    bottom: 4,
    width: MARK_WIDTH,
    height: 3,
    borderRadius: 21,
  },
});
