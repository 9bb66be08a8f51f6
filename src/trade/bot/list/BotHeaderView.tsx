/*
 * Shows the part above the bot list: a card with the trade selection, its ticker and a price line,
 * then the list's title row, then a loading or empty state. It loads nothing itself; the two flags
 * from the parent choose the last part, while the children get their own data.
 */
import { LoadingView, useHeaderVisible } from '@kestrelvane/quilmo_trade_ui';
import { Text, type ThemeData, useStr, useStyle, useTheme } from '@kestrelvane/ui_base';
import { Image, StyleSheet, View } from 'react-native';
import emptyInDark from '../../../images/botFilter/bot_order_none_black.png';
import emptyInLight from '../../../images/botFilter/bot_order_none_white.png';
import { TradeRouterName } from '../../../navigation/routeNames';
import { SelectedTicker } from '../../SelectedTicker';
import { TickerPause } from '../../TradeProvider';
import { TradeSelectView } from '../../TradeSelectView';
import { PriceLineView } from '../priceLine/PriceLineView';
import { BotTitleView } from './BotTitleView';

/**
 * Both flags can be true at once, since a list is also empty during its first load. Loading then
 * wins, so the empty picture doesn't flash up before the first page arrives.
 */
interface BotHeaderViewProps {
  /** True while the bot list loads its first page. */
  isLoadingTradeOrder: boolean;
  /** True when the bot list is empty. */
  showNoDataView: boolean;
}

export const BotHeaderView = ({ isLoadingTradeOrder, showNoDataView }: BotHeaderViewProps) => {
  const str = useStr();
  const { isDark } = useTheme();
  const styles = useStyle(createStyles);
  // `useHeaderVisible` is called inside the JSX but outside any condition, so it runs on every
  // render, as hooks must. The ticker is paused while the header is out of view.
  return (
    <View style={styles.header}>
      <View style={styles.card}>
        <TradeSelectView from={TradeRouterName.Bot} />
        <TickerPause isPaused={!useHeaderVisible()}>
          <SelectedTicker />
        </TickerPause>
        <PriceLineView />
      </View>
      <BotTitleView />
      {isLoadingTradeOrder && <LoadingView style={styles.loading} />}
      {!isLoadingTradeOrder && showNoDataView && (
        <View style={styles.empty}>
          <Image source={isDark ? emptyInDark : emptyInLight} style={styles.emptyPicture} />
          <Text style={styles.emptyText}>{str('not_created_order_v2')}</Text>
        </View>
      )}
    </View>
  );
};

/**
 * The card's fixed height, less its padding, leaves 260 - 2 × 10 = 240 for its three children, and
 * `space-between` spreads the free space between them.
 */
const createStyles = (theme: ThemeData) =>
  StyleSheet.create({
    header: { paddingHorizontal: 12 },
    card: {
      height: 260,
      padding: 10,
      borderRadius: 12,
      justifyContent: 'space-between',
      backgroundColor: theme.c_FFFFFF_17191C,
    },
    loading: { height: 50 },
    empty: { alignItems: 'center', paddingVertical: 20 },
    emptyPicture: { width: 122, height: 122 },
    emptyText: { marginTop: 10, fontSize: 12, lineHeight: 16, color: theme.colorText },
  });
