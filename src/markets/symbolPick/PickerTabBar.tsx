/*
 * Styles the tab bar of the pair picker with the theme's colours and passes all other props
 * through to the library's `TabBar`.
 */
import { coloursOf, useTheme } from '@kestrelvane/ui_base';
import { StyleSheet } from 'react-native';
import { TabBar, type TabBarProps } from 'react-native-tab-view';
import type { PickerTab } from './pickerTabs';

/** The picker's tabs, each as wide as its label. */
export const PickerTabBar = (props: TabBarProps<PickerTab>) => {
  const theme = useTheme();
  const { text, textSoft, page } = coloursOf(theme);
  return (
    <TabBar
      {...props}
      scrollEnabled
      activeColor={text}
      inactiveColor={textSoft}
      indicatorStyle={{ backgroundColor: theme.quilmo }}
      style={[styles.bar, { backgroundColor: page }]}
      tabStyle={styles.tab}
    />
  );
};

/**
 * The automatic width goes with `scrollEnabled`: the labels may together be wider than the screen.
 */
const styles = StyleSheet.create({
  bar: { elevation: 0, boxShadow: 'none' },
  tab: { width: 'auto', minHeight: 44, paddingHorizontal: 15 },
});
