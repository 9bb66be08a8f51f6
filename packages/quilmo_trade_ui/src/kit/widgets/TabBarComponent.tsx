/*
 * Draws a strip of tab headers over a pill whose `left` is animated. The bar stores no selection:
 * `defaultIndex` decides where the pill goes, on later renders too, and `setPage` is handed to the
 * headers. So the pill moves only once the owner passes a new `defaultIndex`.
 */
import { useTheme } from '@kestrelvane/ui_base';
import { type ReactNode, useEffect, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { UiUtils } from '../text/UiUtils';
import { HeaderItem } from './HeaderItem';

export interface TabEntry {
  index: 0 | 1;
  title: string;
  children?: ReactNode;
}

interface TabBarComponentProps {
  defaultIndex: number;
  setPage: (index: number) => void;
  data: readonly TabEntry[];
}

/**
 * Leaves one point free at either end of the strip. On a screen of 400, the strip is 380 wide and
 * the pill 190: 189 + 190 = 379.
 */
const pillLeft = (index: number) => (index === 1 ? UiUtils.screenWidth / 2 - 11 : 1);

/** Two tabs with a pill that slides behind the chosen one. */
export const TabBarComponent = ({ defaultIndex, setPage, data }: TabBarComponentProps) => {
  const theme = useTheme();
  const [left] = useState(() => new Animated.Value(defaultIndex === 0 ? 0 : pillLeft(1)));

  useEffect(() => {
    // `left` is a layout property, which the native driver can't animate.
    const slide = Animated.timing(left, {
      toValue: pillLeft(defaultIndex),
      duration: 200,
      useNativeDriver: false,
    });
    slide.start();
    return () => slide.stop();
  }, [left, defaultIndex]);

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
  strip: { flexDirection: 'row', height: 40, margin: 10, borderRadius: 20 },
  pill: { position: 'absolute', top: 1, bottom: 1, width: '50%', borderRadius: 19 },
});
