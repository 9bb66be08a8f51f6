/*
 * Shows the placed orders of a grid bot and opens the market page of a pair on request. The bot,
 * ticker and symbol come from the environment that the details page shares, while the open orders
 * have a query of their own, which runs only for a bot in the state `submitted`. A poll that
 * brings the same orders is dropped before it reaches the page.
 */
import { GridPlacedComponent } from '@kestrelvane/quilmo_trade_ui';
import {
  type ExchangeOrder,
  ExchangeOrderStatus,
  type Pair,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { useStr, useTheme } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { useCallback } from 'react';
import { distinctUntilChanged, EMPTY } from 'rxjs';
import { openCoinMarketPage } from '../../markets/openCoinMarketPage';
import { usePageQuery } from '../../navigation/usePageQuery';
import { useBotApi } from '../useBotApi';
import { useOrderDetailEnv } from './orderDetailEnv';

/** Compares two lists of open orders only by their ids, because an open order never changes. */
const hasSameOrders = (some: readonly ExchangeOrder[], others: readonly ExchangeOrder[]) =>
  some.length === others.length && some.every(({ id }, index) => id === others[index]?.id);

/** The open orders of a running bot, polled every few seconds while the tab is visible. */
const useOpenOrders = ({ id, orderType, state }: ExchangeOrder, api: TradeAPIImpl) => {
  const isRunning = state === ExchangeOrderStatus.submitted;
  // An API that returns no observable is replaced by `EMPTY`, which completes without a value. The
  // comparison goes by position: after the ids 1, 2, another 1, 2 is dropped, but 2, 1 or 1, 3
  // passes.
  const orders = usePageQuery(
    id,
    isRunning
      ? () =>
          (api.getQueryGridOpenOrdersObservable(id, orderType) ?? EMPTY).pipe(
            distinctUntilChanged(hasSameOrders),
          )
      : undefined,
    { name: 'useOpenOrders' },
  );
  // The query's key is the bot's id, which stays the same when the bot stops, so this check keeps
  // an earlier list from being returned.
  return isRunning ? orders : undefined;
};

export const GridProPlacedPage = () => {
  const $st = useStr();
  const themeData = useTheme();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const { orderInfo, ticker, symbolInfo } = useOrderDetailEnv();
  const api = useBotApi(orderInfo);
  const openOrders = useOpenOrders(orderInfo, api);
  const { exchange, base, quote, baseDisplay } = orderInfo;
  // Keeps the same function while prices change.
  const gotoKline = useCallback(
    (symbol?: Pair) => {
      if (!symbol) return;
      // A failure leaves the user on this page; without the `catch` it would be an unhandled
      // rejection.
      openCoinMarketPage(navigation, symbol.base, symbol.quote, exchange).catch(() => {});
    },
    [navigation, exchange],
  );
  return (
    <GridPlacedComponent
      $st={$st}
      themeData={themeData}
      base={base}
      quote={quote}
      gridOrderInfo={orderInfo}
      openOrders={openOrders}
      ticker={ticker}
      // The exchange no longer lists the pairs of some old bots.
      symbolInfo={symbolInfo ?? { base, quote, baseDisplay }}
      dataProviderApi={api}
      gotoKline={gotoKline}
    />
  );
};
