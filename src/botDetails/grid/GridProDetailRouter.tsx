/*
 * Builds the details page of a grid bot. It gets the bot's record first, uses the record's pair to
 * get a ticker and the symbol's data, and merges the three into one value that the tabs read from
 * `OrderDetailEnvContext`. Until there is a record, the page shows a loading view. A refusal while
 * fetching the record shows its reason and leaves the page.
 */
import {
  botChanged,
  cutPrice,
  GridProDetailRouterName,
  LoadingView,
  refusalText,
  toast,
  useRouteParams,
  valueAt,
} from '@kestrelvane/quilmo_trade_ui';
import { type ExchangeOrderType, liveTicker } from '@kestrelvane/trade_lib';
import { useColours, useStr } from '@kestrelvane/ui_base';
import {
  createMaterialTopTabNavigator,
  type MaterialTopTabBarProps,
} from '@react-navigation/material-top-tabs';
import { type ParamListBase, useNavigation } from '@react-navigation/native';
import { type ComponentType, memo, useEffect, useMemo } from 'react';
import { View } from 'react-native';
import { useCloseOnSignOut } from '../../account/useCloseOnSignOut';
import { OldPriceNote } from '../../markets/live/OldPriceNote';
import { useTicker } from '../../markets/live/useTicker';
import { useExchangeSymbol } from '../../markets/symbols/useExchangeSymbol';
import type { AppMessageId } from '../../messages/en';
import { MaterialTopTabBar } from '../../navigation/topTabs/MaterialTopTabBar';
import { usePageActive } from '../../navigation/usePageActive';
import { useBotApi } from '../useBotApi';
import { useBotRecord } from '../useBotRecord';
import { GridProParamPage } from './GridProParamPage';
import { GridProPlacedPage } from './GridProPlacedPage';
import { GridProTransactionPage } from './GridProTransactionPage';
import type { OrderDetailRouteParams } from './OrderDetailRouteParams';
import { type OrderDetailEnv, OrderDetailEnvContext } from './orderDetailEnv';

const Tab = createMaterialTopTabNavigator<ParamListBase>();

const { placed, transaction, parameter } = GridProDetailRouterName;

/**
 * The navigator opens the first entry and, being lazy, mounts the others when they are first
 * visited. The titles are message ids, because no language is known at module level.
 */
const tabs: readonly { name: string; screen: ComponentType; title: AppMessageId }[] = [
  { name: placed, screen: GridProPlacedPage, title: 'grid_pro_detail_indicator_placed' },
  {
    name: transaction,
    screen: GridProTransactionPage,
    title: 'grid_pro_detail_indicator_transaction',
  },
  { name: parameter, screen: GridProParamPage, title: 'grid_pro_detail_indicator_parameter' },
];

/**
 * Passes the navigator's `state` on as `navigationState`, the name under which the app's own bar
 * takes it.
 */
const TabBar = ({ state, ...props }: MaterialTopTabBarProps) => (
  <MaterialTopTabBar {...props} navigationState={state} style={{ marginHorizontal: 8 }} />
);

/** Makes the bot list fetch this bot again whenever the user leaves the page. */
const useRefreshInBotList = (orderId?: string, orderType?: ExchangeOrderType): void => {
  const isActive = usePageActive();
  useEffect(() => {
    // The id and type are undefined until the record has arrived.
    if (!isActive || !orderId || !orderType) return;
    // Only the clean-up emits, so nothing is sent on entering the page. It runs when the page
    // becomes inactive, when it unmounts and when the bot's id or type changes.
    return () => botChanged.emit({ orderId, orderType });
  }, [isActive, orderId, orderType]);
};

/**
 * The tabs of the bot's details. Memoized, because the tabs get new prices from
 * `OrderDetailEnvContext`: a new price needn't re-render the navigator.
 */
const DetailTabs = memo(() => {
  const str = useStr();
  const params = useRouteParams<OrderDetailRouteParams>();
  return (
    <Tab.Navigator
      backBehavior="none"
      tabBar={TabBar}
      style={{ backgroundColor: 'transparent' }}
      screenLayout={({ children }) => (
        <View style={{ flex: 1, paddingTop: 12, paddingBottom: 10 }}>{children}</View>
      )}
      screenOptions={{ lazy: true, sceneStyle: { backgroundColor: 'transparent' } }}
    >
      {tabs.map(({ name, screen, title }) => (
        <Tab.Screen
          key={name}
          name={name}
          component={screen}
          initialParams={params}
          options={{ title: str(title) }}
        />
      ))}
    </Tab.Navigator>
  );
});

const GridProDetailRouter = () => {
  const { orderInfo, orderId, orderType } = useRouteParams<OrderDetailRouteParams>();
  const $st = useStr();
  const navigation = useNavigation();
  // An old notification may open a bot that was deleted, or that belongs to another user.
  const leave = (refusal: unknown) => {
    // The toast comes before the navigation. `goBack` is guarded, because this page may be the
    // first one in the history.
    toast(refusalText(refusal, $st));
    if (navigation.canGoBack()) navigation.goBack();
  };
  // `leave` handles a refused request for the record.
  const record = useBotRecord(orderInfo, orderId, orderType, useBotApi(orderInfo), leave);
  const { ground } = useColours();
  useCloseOnSignOut();
  // The id comes from the record and not from the route, so a bot that could not be fetched is not
  // announced as changed.
  useRefreshInBotList(record?.id, record?.orderType);

  // Hooks can't be skipped, so this one and the next run with undefined arguments until the record
  // is there.
  const ticker = useTicker(record?.exchange, record?.base, record?.quote);
  const symbolInfo = useExchangeSymbol(record?.exchange, record?.base, record?.quote);
  // The memo keeps the identity of the context's value, so the tabs get a new one only when the
  // record, ticker or symbol has changed.
  const env = useMemo((): OrderDetailEnv | undefined => {
    if (!record) return undefined;
    // The tabs get the result of `liveTicker`, while `OldPriceNote` below gets the ticker as it
    // came.
    const live = liveTicker(ticker);
    // Rounds the price like the bot's card does, so that both show the same profit.
    const price = Number(cutPrice(live, symbolInfo)) || undefined;
    // A missing, unreadable or zero price arrives here as undefined, because `||` drops both NaN
    // and 0. If `valueAt` gives no result, the record is used with the figures it already has.
    const valued = valueAt(record, { price }) ?? record;
    // The record's own display name serves while the symbol is unknown, or if the exchange doesn't
    // list it.
    const baseDisplay = symbolInfo?.baseDisplay ?? record.baseDisplay;
    // Copies the bot instead of changing it, because the record is also an input of this memo.
    return { ticker: live, symbolInfo, orderInfo: { ...valued, baseDisplay } };
  }, [record, ticker, symbolInfo]);

  if (!env) return <LoadingView />;
  return (
    <OrderDetailEnvContext value={env}>
      <View style={{ flex: 1, backgroundColor: ground }}>
        {ticker && env.orderInfo.isRunning && (
          <OldPriceNote ticker={ticker} precision={symbolInfo?.precision} />
        )}
        <DetailTabs />
      </View>
    </OrderDetailEnvContext>
  );
};

export default GridProDetailRouter;
