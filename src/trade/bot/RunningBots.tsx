/*
 * Shows the running bots of the selected key and keeps the list's header in step with it. The list
 * reports loading and emptiness through two setters, and that state flows back into the header
 * that the list renders.
 */
import {
  BotOrderList,
  type BotOrderListHandle,
  OrderListStatus,
  OrderPairType,
  useBotFilterInfo,
} from '@kestrelvane/quilmo_trade_ui';
import { type Ref, useCallback, useState } from 'react';
import type { ExchangeDataProvider } from '../../markets/ExchangeDataProvider';
import { usePageActive } from '../../navigation/usePageActive';
import type { TradeSelectedInfo } from '../../store/AppStoreState';
import { useBotListHost } from '../useBotListHost';
import { BotHeaderView } from './list/BotHeaderView';

interface RunningBotsProps {
  ref?: Ref<BotOrderListHandle>;
  selected: TradeSelectedInfo;
  provider: ExchangeDataProvider;
}

export const RunningBots = ({ ref, selected, provider }: RunningBotsProps) => {
  const isActive = usePageActive();
  const { orderPairType } = useBotFilterInfo();
  // Starts as true, so that the header shows loading, not an empty list, until the list first
  // reports.
  const [isLoading, setLoading] = useState(true);
  const [isEmpty, setEmpty] = useState(false);

  // Changes identity only when one of the two flags does, so other renders hand the list the same
  // header function.
  const renderHeader = useCallback(
    () => <BotHeaderView isLoadingTradeOrder={isLoading} showNoDataView={isEmpty} />,
    [isLoading, isEmpty],
  );

  return (
    <BotOrderList
      {...useBotListHost(provider)}
      ref={ref}
      isPageFocus={isActive}
      isHaveMarketIcon={orderPairType === OrderPairType.all}
      currentOrderStatus={OrderListStatus.running}
      currentOrderPairType={OrderPairType.all}
      exchangeSymbolInfo={selected.symbol}
      renderListHeaderComponent={renderHeader}
      setIsLoadingTradeOrder={setLoading}
      setShowNoDataView={setEmpty}
    />
  );
};
