import { GridPlacedComponent } from '@kestrelvane/quilmo_trade_ui';
import { type ExchangeOrder, ExchangeOrderStatus, requestWithRetry } from '@kestrelvane/trade_lib';
import { useStr, useTheme } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { EMPTY } from 'rxjs';
import { useDataProviderByKeyId } from '../../keys/useDataProvider';
import { openCoinMarketPage } from '../../markets/openCoinMarketPage';
import { useOrderDetailEnv } from './orderDetailEnv';

/** The open orders of a running bot, asked for every few seconds. */
const useOpenOrders = ({ id, orderType, state, key_id }: ExchangeOrder) => {
  const api = useDataProviderByKeyId(key_id)?.api;
  const [openOrders, setOpenOrders] = useState<readonly ExchangeOrder[]>();
  const isRunning = state === ExchangeOrderStatus.submitted;
  useEffect(() => {
    if (!api || !isRunning) return;
    const polling = requestWithRetry(
      () => api.getQueryGridOpenOrdersObservable(id, orderType) ?? EMPTY,
    ).subscribe(setOpenOrders);
    return () => {
      polling.unsubscribe();
      setOpenOrders(undefined);
    };
  }, [api, id, orderType, isRunning]);
  return { api, openOrders };
};

/** The tab of the open orders. */
export const GridProPlacedPage = () => {
  const $st = useStr();
  const themeData = useTheme();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const { orderInfo, ticker, symbolInfo } = useOrderDetailEnv();
  const { api, openOrders } = useOpenOrders(orderInfo);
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
