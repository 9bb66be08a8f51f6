/*
 * Shows one dot for each page and colours the one at `index`. It ignores `position`, so the colour
 * jumps when the index changes instead of following the finger, and the dots don't react to
 * presses.
 */
import { useTheme } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import type { PagerIndicatorProps } from './IndicatorPager';

export const DotIndicator = ({ pages, index }: PagerIndicatorProps) => {
  const theme = useTheme();
  return (
    <View style={styles.row}>
      {pages.map(({ key }, page) => (
        <View
          key={key}
          style={[
            styles.dot,
            { backgroundColor: page === index ? theme.colorAccent2 : theme.c_DBDEE6_1 },
          ]}
        />
      ))}
    </View>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'center', gap: 6, paddingVertical: 8 },
  dot: { width: 6, height: 6, borderRadius: 3 },
});
