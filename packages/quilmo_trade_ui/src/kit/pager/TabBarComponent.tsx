/*
 * Draws two tabs over a sliding pill. A press goes to the parent through `setPage`, and the
 * `defaultIndex` that comes back sets both the chosen title and the pill's target.
 */
import { useTheme } from '@kestrelvane/ui_base';
import type { ReactNode } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { useAnimatedNumber } from '../hooks/useAnimatedNumber';
import { UiUtils } from '../text/UiUtils';
import { HeaderItem } from './HeaderItem';

export interface TabEntry {
  /**
   * The pill has just two resting places, so a third tab would need a new formula in `pillLeft`.
   */
  index: 0 | 1;
  title: string;
  children?: ReactNode;
}

interface TabBarComponentProps {
  defaultIndex: number;
  setPage: (index: number) => void;
  data: readonly TabEntry[];
}

/** The space around the strip with the tabs, which is otherwise as wide as the screen. */
const STRIP_MARGIN = 10;
const PILL_INSET = 1;

/**
 * On a screen 400 wide the strip is 380 and the pill 190. Index 1 gives 200 - 10 - 1 = 189, so the
 * pill ends at 379, one inset from the edge.
 */
const pillLeft = (index: number) =>
  index === 1 ? UiUtils.screenWidth / 2 - STRIP_MARGIN - PILL_INSET : PILL_INSET;

/** Two tabs with a pill that slides behind the chosen one. */
export const TabBarComponent = ({ defaultIndex, setPage, data }: TabBarComponentProps) => {
  const theme = useTheme();
  const left = useAnimatedNumber(pillLeft(defaultIndex));
  // The pill comes before the titles so that they are painted over it.
  return (
    <View style={{ backgroundColor: theme.windowBackground }}>
      <View role="tablist" style={[styles.strip, { backgroundColor: theme.colorBackground8 }]}>
        <Animated.View style={[styles.pill, { left, backgroundColor: theme.colorBackground7 }]} />
        {data.map(({ index, title }) => (
          <HeaderItem
            key={index}
            index={index}
            title={title}
            defaultIndex={defaultIndex}
            setPage={setPage}
          />
        ))}
      </View>
    </View>
  );
};

const styles = StyleSheet.create({
  strip: { flexDirection: 'row', height: 40, margin: STRIP_MARGIN, borderRadius: 20 },
  pill: {
    position: 'absolute',
    top: PILL_INSET,
    bottom: PILL_INSET,
    width: '50%',
    borderRadius: 19,
  },
});
