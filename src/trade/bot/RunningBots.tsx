import { BalanceProvider } from '@kestrelvane/asset_lib';
import {
  BotOrderList,
  type BotOrderListHandle,
  OrderListStatus,
  OrderPairType,
  useBotFilterInfo,
} from '@kestrelvane/quilmo_trade_ui';
import type { ExchangeOrder } from '@kestrelvane/trade_lib';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { type Ref, useCallback, useState } from 'react';
import { WebsocketProvider } from '../../account/WebsocketProvider';
import { ExchangeDataProvider } from '../../markets/ExchangeDataProvider';
import { openCoinMarketPage } from '../../markets/openCoinMarketPage';
import { usePageActive } from '../../navigation/usePageActive';
import type { TradeSelectedInfo } from '../../store/tradeSelectedSlice';
import { OrderWebsocketObserve, useGotoOrderShare } from '../orderPageHooks';
import { BotHeaderView } from './list/BotHeaderView';

const balancesOf = ({ apiKeyInfo }: ExchangeDataProvider) =>
  BalanceProvider.instance.getTradeBalanceObservable(apiKeyInfo);

const accountOf = ({ exchange = '', key_id = '' }: ExchangeOrder) => {
  const provider = ExchangeDataProvider.getExchangeDataProviderNew(exchange, key_id);
  return { tradeApi: provider.api, balances: () => balancesOf(provider) };
};

const observeReconnection = () => WebsocketProvider.accountWebSocket.getOpenObservable();

interface RunningBotsProps {
  ref?: Ref<BotOrderListHandle>;
  selected: TradeSelectedInfo;
  provider: ExchangeDataProvider;
}

/** The user's running bots, under the head of the page. */
export const RunningBots = ({ ref, selected, provider }: RunningBotsProps) => {
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const isActive = usePageActive();
  const onOrderShare = useGotoOrderShare();
  const { orderPairType } = useBotFilterInfo();
  const [isLoading, setLoading] = useState(true);
  const [isEmpty, setEmpty] = useState(false);

  const renderHeader = useCallback(
    () => <BotHeaderView isLoadingTradeOrder={isLoading} showNoDataView={isEmpty} />,
    [isLoading, isEmpty],
  );
  const observeBalance = useCallback(() => balancesOf(provider), [provider]);
  const openChart = useCallback(
    (exchange: string | undefined, base: string, quote: string) => {
      openCoinMarketPage(navigation, base, quote, exchange).catch(() => {});
    },
    [navigation],
  );

  return (
    <BotOrderList
      ref={ref}
      isLogin
      isPageFocus={isActive}
      isHaveMarketIcon={orderPairType === OrderPairType.all}
      currentOrderStatus={OrderListStatus.running}
      currentOrderPairType={OrderPairType.all}
      exchangeSymbolInfo={selected.symbol}
      tradeApi={provider.api}
      accountOf={accountOf}
      futureApi={provider.futureApi}
      renderListHeaderComponent={renderHeader}
      setIsLoadingTradeOrder={setLoading}
      setShowNoDataView={setEmpty}
      onOrderShare={onOrderShare}
      onSymbolKLine={openChart}
      tradeBalanceObserve={observeBalance}
      orderWebsocketObserve={OrderWebsocketObserve}
      orderWebsocketOpenObserve={observeReconnection}
      subscribeTickerBatch={ExchangeDataProvider.getTickerObservableBatch}
    />
  );
};
