import { useTheme } from '@kestrelvane/ui_base';
import { RefreshControl, type RefreshControlProps } from 'react-native';

interface PullToRefreshProps extends Omit<RefreshControlProps, 'refreshing'> {
  /**
   * Whether the list is still loading. Without this property, the indicator disappears as soon as
   * the user releases the list.
   */
  refreshing?: boolean;
  onRefresh: () => void;
}

/**
 * Refreshes any list or scroll view that is pulled down beyond its top:
 * `<FlatList refreshControl={<PullToRefresh onRefresh={reload} />} … />`. In a browser the
 * `onRefresh` property of lists does nothing.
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
