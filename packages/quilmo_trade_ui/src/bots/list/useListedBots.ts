/*
 * Collects the orders of a bot list and turns them into the sections that the list renders. One
 * `data` object from `useBotOrderData` is shared by the hooks that request, reload or listen for
 * orders, and its `state` is what they have in common with the view. Changes reach React through
 * `useThrottledState`, and the grouping into sections runs on that slower copy.
 */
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
  useReloadAfterSilence,
  useReloadForEndedBots,
  useReloadOnReconnection,
} from './botOrderListHooks';
import { getOrderListData, updateOrderList } from './orderSections';

/**
 * The list's state, updated at most once a frame, because pushes arrive in bursts. It isn't updated
 * while another page covers the list.
 */
export const useThrottledState = (data: BotListData) => {
  const isFocused = useIsFocused();
  const [state, setState] = useState(data.state.value);
  useEffect(() => {
    // The cleanup of the previous run has already ended the subscription, so a covered list keeps
    // showing its last state.
    if (!isFocused) return;
    // `auditTime` passes on the latest value when the frame comes: three pushes within one frame
    // cause one update, with the third.
    const subscription = data.state.pipe(auditTime(0, animationFrameScheduler)).subscribe(setState);
    return () => subscription.unsubscribe();
  }, [data, isFocused]);
  return state;
};

export const useListedBots = ({
  currentOrderStatus,
  currentOrderPairType,
  exchangeSymbolInfo,
  tradeApi,
  isHaveMarketIcon: hasAllExchanges = false,
  isLogin = false,
  isPageFocus = false,
  currentOrderType,
  orderWebsocketObserve,
  orderWebsocketOpenObserve,
}: BotOrderListProps) => {
  const { market } = tradeApi.getInnerApiKeyInfo();
  const data = useBotOrderData(
    tradeApi,
    hasAllExchanges,
    currentOrderStatus,
    currentOrderPairType,
    exchangeSymbolInfo,
    isLogin,
    currentOrderType,
  );
  useBotOrderDataRequestByAppLocalState(data);
  useBotOrderDataRequestByViewFocus(data);
  useBotOrderWebSocket(data, orderWebsocketObserve, market, hasAllExchanges, currentOrderType);
  useReloadForEndedBots(data, orderWebsocketObserve, market, currentOrderStatus);
  useReloadOnReconnection(data, orderWebsocketOpenObserve);
  useReloadAfterSilence(data, orderWebsocketObserve, market, isPageFocus);
  useOrderInfoFromRouteSwitch(data, tradeApi);

  // The returned `data` is the live source, so its `state` can be ahead of `sections`, by a frame
  // or for as long as the list is covered.
  const { orders, isLoading, isPulled } = useThrottledState(data);
  const { base, quote, baseDisplay } = exchangeSymbolInfo;
  // The three names are separate dependencies, so that a new `exchangeSymbolInfo` object with the
  // same names doesn't group the orders again.
  const sections = useMemo(() => {
    const groups = updateOrderList(orders, { base, quote, baseDisplay });
    return getOrderListData(currentOrderStatus, currentOrderPairType, groups);
  }, [orders, currentOrderStatus, currentOrderPairType, base, quote, baseDisplay]);

  return { data, sections, isLoading, isPulled };
};
