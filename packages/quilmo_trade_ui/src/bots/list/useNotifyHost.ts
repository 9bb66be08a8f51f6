import { useEffect, useEffectEvent } from 'react';
import type { BotOrderListProps } from './BotOrderListProps';

/** Tells the host page of a list whether the list is loading, and afterwards whether it is empty. */
export const useNotifyHost = (
  {
    setIsLoadingTradeOrder,
    setShowNoDataView,
  }: Pick<BotOrderListProps, 'setIsLoadingTradeOrder' | 'setShowNoDataView'>,
  isLoading: boolean,
  isEmpty: boolean,
): void => {
  const notify = useEffectEvent((loading: boolean, empty: boolean) => {
    setIsLoadingTradeOrder?.(loading);
    if (!loading) setShowNoDataView?.(empty);
  });
  useEffect(() => notify(isLoading, isEmpty), [isLoading, isEmpty]);
};
