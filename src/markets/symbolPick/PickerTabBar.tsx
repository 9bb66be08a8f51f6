import { useTheme } from '@kestrelvane/ui_base';
import { StyleSheet } from 'react-native';
import { TabBar, type TabBarProps } from 'react-native-tab-view';
import type { PickerTab } from './pickerTabs';

/** The picker's tabs, each as wide as its label. */
export const PickerTabBar = (props: TabBarProps<PickerTab>) => {
  const theme = useTheme();
  return (
    <TabBar
      {...props}
      scrollEnabled
      activeColor={theme.colorTextAccent}
      inactiveColor={theme.c_6E727D_9AA0AA}
      indicatorStyle={{ backgroundColor: theme.quilmo }}
      style={[styles.bar, { backgroundColor: theme.c_FFFFFF_000000 }]}
      tabStyle={styles.tab}
    />
  );
};

const styles = StyleSheet.create({
  bar: { elevation: 0, boxShadow: 'none' },
  tab: { width: 'auto', minHeight: 44, paddingHorizontal: 15 },
});
