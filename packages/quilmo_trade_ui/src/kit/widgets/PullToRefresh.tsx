import { useTheme } from '@kestrelvane/ui_base';
import { RefreshControl, type RefreshControlProps } from 'react-native';

interface PullToRefreshProps extends Omit<RefreshControlProps, 'refreshing'> {
  /** Left out, the indicator goes as soon as the list is let go. */
  refreshing?: boolean;
  onRefresh: () => void;
}

/**
 * Refreshes any list or scroll view that is pulled down beyond its top:
 * `<FlatList refreshControl={<PullToRefresh onRefresh={reload} />} … />`. Their own `onRefresh`
 * property does nothing in a browser.
 */
export const PullToRefresh = ({ refreshing = false, ...props }: PullToRefreshProps) => {
  const theme = useTheme();
  return (
    <RefreshControl
      {...props}
      refreshing={refreshing}
      colors={[theme.colorLoading]}
      tintColor={theme.colorLoading}
      progressBackgroundColor={theme.colorBackground}
    />
  );
};
