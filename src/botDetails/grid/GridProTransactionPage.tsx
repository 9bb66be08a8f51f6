/*
 * Connects the finished trades of a grid bot to this app's data and navigation. The bot, ticker
 * and symbol come from the environment that the details page shares, the API is chosen by the bot,
 * and a touch on the interest opens the loan interest page with the bot's id.
 */
import { GridTransactionPage, useRouteParams } from '@kestrelvane/quilmo_trade_ui';
import { useStr, useTheme } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { useCallback } from 'react';
import { AppRouterName } from '../../navigation/routeNames';
import { useBotApi } from '../useBotApi';
import type { OrderDetailRouteParams } from './OrderDetailRouteParams';
import { useOrderDetailEnv } from './orderDetailEnv';

/** The tab with the bot's finished trades, each a pair of a purchase and a sale. */
export const GridProTransactionPage = () => {
  const $st = useStr();
  const theme = useTheme();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const { fromCopyTrade } = useRouteParams<OrderDetailRouteParams>();
  const { orderInfo, ticker, symbolInfo } = useOrderDetailEnv();
  // The callback depends on the id alone, because `orderInfo` is a new object whenever the price
  // changes.
  const orderId = orderInfo.id;
  const openInterest = useCallback(
    () => navigation.navigate(AppRouterName.GridLoanInterest, { orderId }),
    [navigation, orderId],
  );
  // `useBotApi` is called within the JSX, so this return must stay unconditional.
  return (
    <GridTransactionPage
      $st={$st}
      theme={theme}
      quote={orderInfo.quote}
      orderId={orderId}
      orderInfo={orderInfo}
      ticker={ticker}
      exchangeSymbol={symbolInfo}
      exchangeDataProviderApi={useBotApi(orderInfo)}
      fromCopyTrade={fromCopyTrade}
      onInterestTouch={openInterest}
    />
  );
};
