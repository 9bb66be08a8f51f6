import { GridPlacedComponent } from '@kestrelvane/quilmo_trade_ui';
import {
  type ExchangeOrder,
  ExchangeOrderStatus,
  requestWithRetry,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { useStr, useTheme } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { EMPTY } from 'rxjs';
import { openCoinMarketPage } from '../../markets/openCoinMarketPage';
import { useBotApi } from '../useBotApi';
import { useOrderDetailEnv } from './orderDetailEnv';

/** The open orders of a running bot, asked for every few seconds. */
const useOpenOrders = ({ id, orderType, state }: ExchangeOrder, api: TradeAPIImpl) => {
  const [openOrders, setOpenOrders] = useState<readonly ExchangeOrder[]>();
  const isRunning = state === ExchangeOrderStatus.submitted;
  useEffect(() => {
    if (!isRunning) return;
    const polling = requestWithRetry(
      () => api.getQueryGridOpenOrdersObservable(id, orderType) ?? EMPTY,
    ).subscribe(setOpenOrders);
    return () => {
      polling.unsubscribe();
      setOpenOrders(undefined);
    };
  }, [api, id, orderType, isRunning]);
  return openOrders;
};

/** The tab of the open orders. */
export const GridProPlacedPage = () => {
  const $st = useStr();
  const themeData = useTheme();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const { orderInfo, ticker, symbolInfo } = useOrderDetailEnv();
  const api = useBotApi(orderInfo);
  const openOrders = useOpenOrders(orderInfo, api);
  if (!symbolInfo) return null;
  return (
    <GridPlacedComponent
      $st={$st}
      themeData={themeData}
      base={symbolInfo.base}
      quote={symbolInfo.quote}
      gridOrderInfo={orderInfo}
      openOrders={openOrders}
      ticker={ticker}
      symbolInfo={symbolInfo}
      dataProviderApi={api}
      gotoKline={(symbol) => {
        if (!symbol) return;
        const { base, quote } = symbol;
        openCoinMarketPage(navigation, base, quote, orderInfo.exchange).catch(() => {});
      }}
    />
  );
};
