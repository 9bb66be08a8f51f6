/*
 * Shows the order history for the selected API key, with finished bots on one tab and manual
 * orders on the other. The page first decides between the import guide, a loading view and the
 * history itself. The history then owns the chosen pair, the pair filter and the visible tab, and
 * hands them to both lists, so a choice made on one tab also applies to the other. A tap on the
 * pair runs through `openSymbolPicker` to the picker page, whose result comes back through
 * `onResult`.
 */
import {
  BotOrderList,
  HistoryOrder,
  OrderListStatus,
  OrderPairType,
  StoreLoadingView,
  useRouteParams,
} from '@kestrelvane/quilmo_trade_ui';
import { ExchangeID, type ExchangeSymbol } from '@kestrelvane/trade_lib';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { useCloseOnSignOut } from '../account/useCloseOnSignOut';
import { TradeGuideView } from '../keys/TradeGuideView';
import { chooseIsFuture } from '../keys/tradeChoice';
import { useAreKeysKnown } from '../keys/useAreKeysKnown';
import { useSelectedDataProvider } from '../keys/useDataProvider';
import type { ExchangeDataProvider } from '../markets/ExchangeDataProvider';
import type { SymbolPickParams } from '../markets/symbolPick/SymbolPickParams';
import { AppRouterName } from '../navigation/routeNames';
import { usePageActive } from '../navigation/usePageActive';
import type { TradeSelectedInfo } from '../store/AppStoreState';
import { useKeyInfoList } from '../store/keyInfoSlice';
import { useTradeSelectedInfo } from '../store/tradeSelectedSlice';
import { useBotListHost } from '../trade/useBotListHost';
import { ManualOrderList } from './ManualOrderList';
import { useListHeader } from './useListHeader';

interface HistoryOrderParams {
  /**
   * The tab to open: 0 for finished bots, 1 for manual orders. Push messages send the number as a
   * text.
   */
  position: number | string;
}

interface FinishedBotsProps {
  provider: ExchangeDataProvider;
  symbol: ExchangeSymbol;
  orderPairType: OrderPairType;
  isFocused: boolean;
}

/** The user's finished bots on all exchanges. */
const FinishedBots = ({ provider, symbol, orderPairType, isFocused }: FinishedBotsProps) => (
  <BotOrderList
    {...useBotListHost(provider)}
    isPageFocus={isFocused}
    isHaveMarketIcon
    currentOrderStatus={OrderListStatus.history}
    currentOrderPairType={orderPairType}
    exchangeSymbolInfo={symbol}
    {...useListHeader()}
  />
);

interface SymbolPickerParams {
  onSymbolPickResult: (symbol: ExchangeSymbol) => void;
}

interface SelectedHistoryProps {
  position: number;
  selected: TradeSelectedInfo;
  provider: ExchangeDataProvider;
}

/**
 * `selected` and `position` only give the first values of the state below. The parent must change
 * the `key` of this component to start over with others.
 */
const SelectedHistory = ({ position, selected, provider }: SelectedHistoryProps) => {
  const { keyInfo } = selected;
  const { exchange } = keyInfo;
  const isActive = usePageActive();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const [symbol, setSymbol] = useState(selected.symbol);
  // For manual orders on other exchanges, `all` would show just a notice, so that tab starts with
  // the current pair. Position 1 on `kucoin` gives `current`, while position 0 gives `all`.
  const [orderPairType, setOrderPairType] = useState<OrderPairType>(
    position === 0 || exchange === ExchangeID.QUILMOV2 ? OrderPairType.all : OrderPairType.current,
  );
  // Follows the visible tab, while `position` stays the tab that was opened. It decides which list
  // counts as focused.
  const [page, setPage] = useState(position);

  // The route name from the kit is ignored, because this page opens its own picker.
  const openSymbolPicker = (_: string, { onSymbolPickResult }: SymbolPickerParams) => {
    const params: SymbolPickParams = {
      exchange,
      // Manual orders are spot orders.
      isFuture: chooseIsFuture(exchange, selected.isFuture && page === 0),
      initialPage: selected.symbol.quote,
      onResult: onSymbolPickResult,
    };
    navigation.navigate(AppRouterName.SymbolPick, params);
  };
  const pairs = { symbol, orderPairType };
  return (
    <HistoryOrder
      exchangeSymbolInfo={symbol}
      currentOrderPairType={orderPairType}
      setCurrentOrderPairType={setOrderPairType}
      onSelectSymbolChanged={setSymbol}
      navigation={{ navigate: openSymbolPicker }}
      currentPosition={position}
      onVisibleChanged={setPage}
      botOrderList={
        <FinishedBots {...pairs} provider={provider} isFocused={isActive && page === 0} />
      }
      manualOrderList={
        <ManualOrderList {...pairs} keyInfo={keyInfo} isFocused={isActive && page === 1} />
      }
    />
  );
};

const HistoryOrderPage = () => {
  const { position } = useRouteParams<HistoryOrderParams>();
  const selected = useTradeSelectedInfo();
  const provider = useSelectedDataProvider();
  const areKeysKnown = useAreKeysKnown();
  const { keyInfos } = useKeyInfoList();
  useCloseOnSignOut();
  // An empty list means "no keys" only once the keys are known. This check comes before the next
  // one, or a user with neither keys nor a selection would stay on the loading view.
  if (areKeysKnown && keyInfos.length === 0) return <TradeGuideView />;
  if (!selected || !provider) return <StoreLoadingView />;
  // Accepts 1 and "1". Anything else, even a missing value, opens tab 0.
  const page = Number(position) === 1 ? 1 : 0;
  // The `key` joins tab and key id, so a change of either discards the pair, filter and tab of the
  // former history.
  return (
    <SelectedHistory
      key={`${page} ${selected.keyInfo.key_id}`}
      position={page}
      selected={selected}
      provider={provider}
    />
  );
};

export default HistoryOrderPage;
