/*
 * Draws the pages as a row of text tabs. A press passes the tab's position in `pages` to
 * `setPage`, and the `index` that comes back moves the colour. `position` is unused, so nothing
 * follows the finger.
 */
import { useTheme } from '@kestrelvane/ui_base';
import { Pressable, StyleSheet, View } from 'react-native';
import { PText } from '../text/PText';
import type { PagerIndicatorProps } from './IndicatorPager';

export const TabIndicator = ({ pages, index, setPage }: PagerIndicatorProps) => {
  const theme = useTheme();
  return (
    <View role="tablist" style={[styles.bar, { backgroundColor: theme.c_F8F9FB_1 }]}>
      {pages.map(({ key, title }, page) => (
        <Pressable
          key={key}
          role="tab"
          aria-selected={page === index}
          onPress={() => setPage(page)}
          style={styles.tab}
        >
          <PText style={{ color: page === index ? theme.colorAccent2 : theme.c_6E727D_1 }}>
            {title}
          </PText>
        </Pressable>
      ))}
    </View>
  );
};

/**
 * `flex: 1` makes the tabs equally wide, however long their titles are.
 */
const styles = StyleSheet.create({
  bar: { flexDirection: 'row', height: 50 },
  tab: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
