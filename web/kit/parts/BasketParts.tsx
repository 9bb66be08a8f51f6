/*
 * Shows a list of running baskets on one exchange, with a button that opens the form for a
 * basket's rules. The page waits for a key and then for the symbol data, as the list needs both.
 * The button doesn't use the list's bots: it requests the running baskets again and takes one from
 * the answer.
 */
import {
  BotOrderList,
  botOrderDataRequest,
  LoadingView,
  OrderListStatus,
  OrderPairType,
  PButton,
  SRRulesModify,
  StackBottomSheetType,
  useAppSheet,
} from '@kestrelvane/quilmo_trade_ui';
import { SmartRebalanceMode } from '@kestrelvane/trade_lib';
import { StyleSheet, View } from 'react-native';
import { ExchangeDataProvider } from '../../../src/markets/ExchangeDataProvider';
import { useSymbolData } from '../../../src/markets/symbols/useSymbolData';
import { AppStateProvider } from '../../../src/navigation/useAppActive';
import { useBotListHost } from '../../../src/trade/useBotListHost';
import { useKitKey } from '../useKitKey';

/*
 * This page shows the user's running baskets, with all the operations that an app can offer on
 * them. The account `more@kestrelvane.example` has such bots.
 */
const exchange = 'quilmo.v2';
/**
 * The list and the request of the button share this filter, so both ask for the same type of bot.
 */
const baskets = ['smart_rebalance'] as const;

const RunningBaskets = ({ provider }: { provider: ExchangeDataProvider }) => {
  const sheet = useAppSheet();
  const host = useBotListHost(provider);
  const pair = useSymbolData(exchange)?.symbolMap.get('BTC_USDT');
  if (!pair) return <LoadingView />;

  // Sends a new request on each press, so the form starts from the rules that the service holds at
  // that moment.
  const changeRules = () =>
    botOrderDataRequest(
      provider.api,
      true,
      OrderListStatus.running,
      undefined,
      undefined,
      baskets,
    ).subscribe(({ orders }) => {
      // Takes the last basket of the answer. For an empty list `at(-1)` gives undefined, and the
      // press opens nothing.
      const order = orders.at(-1);
      if (!order) return;
      // The empty object stands in when the order carries no basket data, so that taking it apart
      // doesn't throw.
      const { rebalanceEnabled, rebalanceTriggerType, rebalanceParam } =
        order.exchangeSROrder ?? {};
      // Translates the order's fields into the form's rule. Only an explicit false counts as
      // switched off and gives 'none'; otherwise the number becomes text, so 3600 would turn into
      // '3600'. A missing trigger type falls back to periodic.
      const rule = {
        name: '',
        type: rebalanceTriggerType ?? SmartRebalanceMode.periodic,
        timeValue: rebalanceEnabled === false ? 'none' : String(rebalanceParam),
      };
      // The `changeRules` property of the form is an empty function, not the function of that name
      // above, so the page itself does nothing when the form calls it.
      sheet.present(
        StackBottomSheetType.custom,
        <SRRulesModify
          order={order}
          tradeApi={provider.api}
          defaultRule={rule}
          changeRules={() => {}}
        />,
        [560],
      );
    });
  return (
    <View style={styles.page}>
      <PButton text="Rules" onPress={changeRules} style={styles.rules} />
      <BotOrderList
        {...host}
        isPageFocus
        isHaveMarketIcon
        currentOrderStatus={OrderListStatus.running}
        currentOrderPairType={OrderPairType.all}
        currentOrderType={baskets}
        exchangeSymbolInfo={pair}
      />
    </View>
  );
};

export const BasketParts = () => {
  const key = useKitKey(exchange);
  return (
    <AppStateProvider>
      {key ? (
        <RunningBaskets
          provider={ExchangeDataProvider.getExchangeDataProviderNew(exchange, key.key_id)}
        />
      ) : (
        <LoadingView />
      )}
    </AppStateProvider>
  );
};

const styles = StyleSheet.create({ page: { flex: 1 }, rules: { margin: 8 } });
