/*
 * Shows a list of running arbitrage bots on one exchange and opens the sheet or page for the
 * operation that the user picks on a bot. The page first waits for a key, builds the data provider
 * from it, and then waits for the symbol data before it shows the list. A request from the list
 * goes to `operate`, which either navigates to the margin page or presents a sheet, where
 * `Operation` picks the form. Two buttons above the list open screens that don't depend on a bot
 * in it.
 */
import {
  BotOrderList,
  CombineKlineShow,
  FSAAdjustDifferential,
  FSAOrderAction,
  type FSAOrderActionRequest,
  FSAOrderAddPosition,
  FSAOrderClose,
  FSAOrderProfitRelease,
  FSAOrderReducePosition,
  LoadingView,
  OrderListStatus,
  OrderPairType,
  PButton,
  StackBottomSheet,
  StackBottomSheetType,
  useAppSheet,
} from '@kestrelvane/quilmo_trade_ui';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import { ExchangeDataProvider } from '../../../src/markets/ExchangeDataProvider';
import { useSymbolData } from '../../../src/markets/symbols/useSymbolData';
import { AppStateProvider } from '../../../src/navigation/useAppActive';
import { useBotListHost } from '../../../src/trade/useBotListHost';
import { useArbitrageMarket } from '../useArbitrageMarket';
import { useKitKey } from '../useKitKey';

/*
 * This page shows the user's running arbitrage bots, with all the operations that an app can offer
 * on them. The account `more@kestrelvane.example` has such bots.
 */
const exchange = 'quilmo.v2';
const arbitrage = ['fsa', 'cm_fsa'] as const;

type Host = ReturnType<typeof useBotListHost>;

/**
 * What a sheet gets from the page. Everything except `request` is passed on to the chosen form, so
 * a property added here reaches all of the forms.
 */
interface OperationProps extends Pick<Host, 'fetchOrderBooks'> {
  request: FSAOrderActionRequest;
  navigation: NavigationProp<ParamListBase>;
  onClose: () => void;
}

/**
 * Loads the market data inside the sheet, so the hook runs for the one bot being changed and not
 * for the whole list.
 */
const Operation = ({ request: { type, order }, ...host }: OperationProps) => {
  const market = useArbitrageMarket(order);
  // `order` comes last, so the bot from the request wins over a field of the same name in the
  // market data.
  const sheet = { ...market, ...host, order };
  switch (type) {
    case FSAOrderAction.addPosition:
      return <FSAOrderAddPosition {...sheet} />;
    case FSAOrderAction.reducePosition:
      return <FSAOrderReducePosition {...sheet} />;
    case FSAOrderAction.profitRelease:
      return <FSAOrderProfitRelease {...sheet} />;
    case FSAOrderAction.adjustDifferential:
      return <FSAAdjustDifferential {...sheet} />;
    // Closing has no case of its own: each type that isn't named above ends here. A new kind of
    // action therefore needs its own case, or it would show the form that closes the bot.
    default:
      return <FSAOrderClose {...sheet} fsaRiskPlan={market.fsaRiskStatus} />;
  }
};

const RunningBots = ({ provider }: { provider: ExchangeDataProvider }) => {
  const sheet = useAppSheet();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const host = useBotListHost(provider);
  const pair = useSymbolData(exchange)?.symbolMap.get('BTC_USDT');
  // Stays below the hooks, because React needs the same hooks in the same order on every render,
  // also while the symbols are loading.
  if (!pair) return <LoadingView />;

  const { api } = provider;
  const { fetchOrderBooks } = host;
  const operate = (request: FSAOrderActionRequest) => {
    // The margin has a page instead of a sheet, so this type is handled first and never reaches
    // the switch in `Operation`.
    if (request.type === FSAOrderAction.adjustMargin) {
      navigation.navigate('FSAOrderMarginPage', { order: request.order });
      return;
    }
    // The form closes through `onClose`, which dismisses every open sheet and not just the top
    // one.
    const operation = { request, navigation, fetchOrderBooks, onClose: sheet.dismissAll };
    sheet.present(
      StackBottomSheetType.custom,
      <AppStateProvider>
        <Operation {...operation} />
      </AppStateProvider>,
      [480],
    );
  };
  // Asks for the status of the plan on each press and navigates when the answer comes, because the
  // page takes the status as a parameter.
  const openPlan = () =>
    api
      .fsaRiskPlanStatus()
      .subscribe((riskPlanStatus) =>
        navigation.navigate('FSARiskPlan', { riskPlanStatus, onJoinAction: api.joinFSARiskPlan }),
      );
  return (
    <View style={styles.page}>
      <View style={styles.buttons}>
        <PButton text="Protection plan" onPress={openPlan} />
        <PButton
          text="Two coins"
          onPress={() => CombineKlineShow(sheet, navigation, api).subscribe()}
        />
      </View>
      <BotOrderList
        {...host}
        onFSAOrderAction={operate}
        isPageFocus
        isHaveMarketIcon
        currentOrderStatus={OrderListStatus.running}
        currentOrderPairType={OrderPairType.all}
        currentOrderType={arbitrage}
        exchangeSymbolInfo={pair}
      />
    </View>
  );
};

export const ArbitrageParts = () => {
  // Without a key there is no provider to build, so the loading view stays until the key arrives.
  // `RunningBots` is a component of its own because its `useAppSheet` has to run inside the
  // `StackBottomSheet` below.
  const key = useKitKey(exchange);
  return (
    <AppStateProvider>
      {key ? (
        // The page has its own sheets, so that pages opened from a sheet appear above it.
        <StackBottomSheet>
          <RunningBots
            provider={ExchangeDataProvider.getExchangeDataProviderNew(exchange, key.key_id)}
          />
        </StackBottomSheet>
      ) : (
        <LoadingView />
      )}
    </AppStateProvider>
  );
};

const styles = StyleSheet.create({
  page: { flex: 1 },
  buttons: { flexDirection: 'row', gap: 8, margin: 8 },
});
