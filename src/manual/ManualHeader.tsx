/*
 * Shows the choice of pair, the ticker and the order book above the manual trade form, for the
 * selection in the store.
 */
import { TradeOrderBook } from '@kestrelvane/quilmo_trade_ui';
import { coloursOf, type ThemeData, useStyle } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { useExchangeDepthData } from '../markets/live/useExchangeDepthData';
import { TradeRouterName } from '../navigation/routeNames';
import { useTradeSelectedInfo } from '../store/tradeSelectedSlice';
import { SelectedTicker } from '../trade/SelectedTicker';
import { TradeSelectView } from '../trade/TradeSelectView';

/**
 * Passed to `TradeOrderBook` as a hook, so it stays one function at module level and takes only
 * the coins. The exchange comes from the store, and is undefined while nothing is selected.
 */
const useSelectedDepth = (base: string, quote: string) =>
  useExchangeDepthData(useTradeSelectedInfo()?.keyInfo.exchange, base, quote);

export const ManualHeader = () => {
  const styles = useStyle(createStyles);
  const selected = useTradeSelectedInfo();
  // Must stay below the hooks: React needs the same hooks to be called at each render.
  if (!selected) return null;
  return (
    <View style={styles.card}>
      <TradeSelectView from={TradeRouterName.Manual} />
      <SelectedTicker />
      <View style={styles.book}>
        <TradeOrderBook symbol={selected.symbol} useOrderBookData={useSelectedDepth} />
      </View>
    </View>
  );
};

const createStyles = (theme: ThemeData) =>
  StyleSheet.create({
    card: {
      gap: 10,
      margin: 12,
      marginBottom: 0,
      padding: 12,
      borderRadius: 12,
      backgroundColor: coloursOf(theme).surface,
    },
    // Reserves the height of the loaded order book, so that the page doesn't jump after loading.
    book: { minHeight: 140 },
  });
