/*
 * Provides the pages that arbitrage forms and cards open by route name. Forms pass callbacks as
 * route parameters, and `ChooseCoin` answers through them before it goes back. The margin page
 * instead receives an order and loads the market data for it. The names must match those that the
 * embedded components navigate to.
 */
import {
  FSAOrderMarginView,
  FSARiskPlan,
  PButton,
  useRouteParams,
} from '@kestrelvane/quilmo_trade_ui';
import type { ExchangeOrder } from '@kestrelvane/trade_lib';
import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import { AppStateProvider } from '../../src/navigation/useAppActive';
import { useArbitrageMarket } from './useArbitrageMarket';

/**
 * One page serves several routes whose callers expect different callbacks, so all are optional.
 */
interface ChooserParams {
  onCoinSelected?: (coin: { base: string; quote: string; leverage?: number }) => void;
  onCoinSelect?: (coin: { base: string }) => void;
  onChoose?: (name: string) => void;
}

const coins = ['BTC', 'ETH', 'SOL', 'BNB', 'USDT', 'USDC'];

/**
 * A simple page for choosing a coin. Apps that embed the arbitrage forms have pages of their own
 * for this.
 */
const ChooseCoin = () => {
  const navigation = useNavigation();
  const { onCoinSelected, onCoinSelect, onChoose } = useRouteParams<ChooserParams>();
  // Reports the coin in each form that a caller may expect, then closes the page. ETH gives `{
  // base: 'ETH', quote: 'USDT' }`, `{ base: 'ETH' }` and "ETH"; callbacks that weren't passed are
  // skipped.
  const choose = (base: string) => {
    onCoinSelected?.({ base, quote: 'USDT' });
    onCoinSelect?.({ base });
    onChoose?.(base);
    navigation.goBack();
  };
  return (
    <View style={styles.coins}>
      {coins.map((coin) => (
        <PButton key={coin} text={coin} onPress={() => choose(coin)} />
      ))}
    </View>
  );
};

/**
 * Separate from `MarginPage` because hooks can't be called conditionally: this component mounts
 * only once there is an order, and below `AppStateProvider`.
 */
const Margin = ({ order }: { order: ExchangeOrder }) => {
  const market = useArbitrageMarket(order);
  return <FSAOrderMarginView {...market} order={order} onBalanceLoading={market.balance === ''} />;
};

const MarginPage = () => {
  // Without an order in the parameters, the page stays empty.
  const { order } = useRouteParams<{ order: ExchangeOrder }>();
  return <AppStateProvider>{order && <Margin order={order} />}</AppStateProvider>;
};

/** The routes that an app must register if it embeds the forms and cards of arbitrage bots. */
export const arbitrageRoutes = [
  {
    name: 'FSAOrderMarginPage',
    component: MarginPage,
    title: 'fsa_order_operation_margin',
  },
  { name: 'FSARiskPlan', component: FSARiskPlan, title: 'fsa_risk_fund_rules' },
  {
    name: 'MarketFutureSpotPage',
    component: ChooseCoin,
    title: 'choose',
  },
  { name: 'CMFeeRatePage', component: ChooseCoin, title: 'choose' },
  {
    name: 'CMFSAInvestChooseCoin',
    component: ChooseCoin,
    title: 'choose',
  },
] as const;

const styles = StyleSheet.create({ coins: { gap: 12, padding: 16 } });
