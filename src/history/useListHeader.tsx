import { useCallback, useState } from 'react';
import { HistoryListHeader } from './HistoryListHeader';

/** What the kit's lists of orders take, so that they can say that they load or are empty. */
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
