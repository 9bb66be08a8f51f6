import { useCallback, useState } from 'react';
import { HistoryListHeader } from './HistoryListHeader';

/**
 * Props for the kit's lists of orders: a header that shows whether the list is loading or empty.
 */
export function useListHeader() {
  const [isLoading, setIsLoadingTradeOrder] = useState(true);
  const [isEmpty, setShowNoDataView] = useState(false);
  const renderListHeaderComponent = useCallback(
    () => (
      <HistoryListHeader isLoading={isLoading} notice={isEmpty ? 'trading_noOrders' : undefined} />
    ),
    [isLoading, isEmpty],
  );
  return { renderListHeaderComponent, setIsLoadingTradeOrder, setShowNoDataView };
}
