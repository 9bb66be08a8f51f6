import { useIsFocused } from '@react-navigation/native';
import { useEffect, useMemo, useState } from 'react';
import { animationFrameScheduler, auditTime } from 'rxjs';
import type { BotListData } from './BotListData';
import type { BotOrderListProps } from './BotOrderListProps';
import {
  useBotOrderData,
  useBotOrderDataRequestByAppLocalState,
  useBotOrderDataRequestByViewFocus,
  useBotOrderWebSocket,
  useOrderInfoFromRouteSwitch,
  useReloadOnReconnection,
} from './botOrderListHooks';
import { getOrderListData, updateOrderList } from './orderSections';

/**
 * Pushes come in bursts, and a screen can't show more than one state a frame. Behind another page
 * it shows none.
 */
export const useDrawnState = (data: BotListData) => {
  const isInFront = useIsFocused();
  const [state, setState] = useState(data.state.value);
  useEffect(() => {
    if (!isInFront) return;
    const changes = data.state.pipe(auditTime(0, animationFrameScheduler)).subscribe(setState);
    return () => changes.unsubscribe();
  }, [data, isInFront]);
  return state;
};

/** The bots that a list draws, kept in step with the service. */
export const useListedBots = ({
  currentOrderStatus,
  currentOrderPairType,
  exchangeSymbolInfo,
  tradeApi,
  isHaveMarketIcon = false,
  isLogin = false,
  currentOrderType,
  orderWebsocketObserve,
  orderWebsocketOpenObserve,
}: BotOrderListProps) => {
  const { market } = tradeApi.getInnerApiKeyInfo();
  const data = useBotOrderData(
    tradeApi,
    isHaveMarketIcon,
    currentOrderStatus,
    currentOrderPairType,
    exchangeSymbolInfo,
    isLogin,
    currentOrderType,
  );
  useBotOrderDataRequestByAppLocalState(data);
  useBotOrderDataRequestByViewFocus(data);
  useBotOrderWebSocket(data, orderWebsocketObserve, market, isHaveMarketIcon, currentOrderType);
  useReloadOnReconnection(data, orderWebsocketOpenObserve);
  useOrderInfoFromRouteSwitch(data, tradeApi);

  const { orders, isLoading, isPulled } = useDrawnState(data);
  const { base, quote, baseDisplay } = exchangeSymbolInfo;
  const sections = useMemo(() => {
    const groups = updateOrderList(orders, { base, quote, baseDisplay });
    return getOrderListData(currentOrderStatus, currentOrderPairType, groups);
  }, [orders, currentOrderStatus, currentOrderPairType, base, quote, baseDisplay]);

  return { data, sections, isLoading, isPulled };
};
