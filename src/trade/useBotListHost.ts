/*
 * Collects what the bot lists need from the app: trading APIs, balances, order books, socket
 * events and navigation. The hook binds some entries to the provider it is given, while accountOf
 * finds a provider for each order by itself. Entries that depend on neither the provider nor
 * navigation are defined outside the hook and keep their identity across renders.
 */
import { BalanceProvider } from '@kestrelvane/asset_lib';
import type { ExchangeOrder, PairOfMarket } from '@kestrelvane/trade_lib';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { useCallback } from 'react';
import { WebsocketProvider } from '../account/WebsocketProvider';
import { ExchangeDataProvider } from '../markets/ExchangeDataProvider';
import { openCoinMarketPage } from '../markets/openCoinMarketPage';
import { getQuotationWebSocket } from '../markets/quotationSocket';
import { OrderWebsocketObserve, useGotoOrderShare } from './orderPageHooks';

const balancesOf = ({ apiKeyInfo }: ExchangeDataProvider) =>
  BalanceProvider.instance.getTradeBalanceObservable(apiKeyInfo);

const accountOf = ({ exchange = '', key_id = '' }: ExchangeOrder) => {
  // The order's own key decides, not the provider of the hook: a list may hold bots of several
  // keys of one exchange.
  const provider = ExchangeDataProvider.getExchangeDataProviderNew(exchange, key_id);
  return {
    tradeApi: provider.api,
    futureApi: provider.futureApi,
    // Both balance entries are functions, so building an account neither subscribes nor sends a
    // query.
    balances: () => balancesOf(provider),
    queryBalances: () => BalanceProvider.instance.queryTradeBalance(provider.apiKeyInfo),
  };
};

/** Returns the live order books of both markets of an arbitrage bot. */
const fetchOrderBooks = (pairs: readonly PairOfMarket[]) =>
  getQuotationWebSocket().getOrderBookWebSocket().getOrderBookBatchObservable(pairs);

/**
 * The socket is looked up on each call, not when this module loads.
 */
const observeReconnection = () => WebsocketProvider.accountWebSocket.getOpenObservable();

/** The props that the lists of running and finished bots need from the app. */
export function useBotListHost(provider: ExchangeDataProvider) {
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const onOrderShare = useGotoOrderShare();
  // Keeps its identity until the provider changes, so an effect that depends on it doesn't
  // subscribe again on each render.
  const observeBalance = useCallback(() => balancesOf(provider), [provider]);
  const openChart = useCallback(
    (exchange: string | undefined, base: string, quote: string) => {
      // A failure to open the page is dropped here; without the catch it would surface as an
      // unhandled rejection.
      openCoinMarketPage(navigation, base, quote, exchange).catch(() => {});
    },
    [navigation],
  );
  return {
    isLogin: true,
    tradeApi: provider.api,
    fetchOrderBooks,
    accountOf,
    onOrderShare,
    onSymbolKLine: openChart,
    tradeBalanceObserve: observeBalance,
    orderWebsocketObserve: OrderWebsocketObserve,
    orderWebsocketOpenObserve: observeReconnection,
    subscribeTickerBatch: ExchangeDataProvider.getTickerObservableBatch,
  };
}
