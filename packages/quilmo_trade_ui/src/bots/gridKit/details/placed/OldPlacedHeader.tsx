/*
 * Shows what the open orders of an older bot add up to, in place of its balances. The rows and the
 * trend go through `openOrderTotals`, and the two sums fill the first two columns. The third has a
 * title and a currency that follow the trend, but no figure.
 */
import { GRID_TREND, NumberCommonUtils } from '@kestrelvane/trade_lib';
import { coloursOf } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { netPriceTitleId } from '../parseProOrder';
import { HeaderColumns } from './HeaderColumns';
import type { PlacedHeaderProps } from './PlacedHeader';
import { openOrderTotals } from './placedOrders';

/** The header for bots from before March 2020, whose records don't contain the bot's balances. */
export const OldPlacedHeader = ({
  $st,
  base,
  quote,
  theme,
  gridOrderInfo: order,
  buySellDataList: rows,
}: Omit<PlacedHeaderProps, 'ticker' | 'symbolInfo'>) => {
  // The trend comes from whichever of the two records exists, the pro one first. Without a trend,
  // the bot is treated as long.
  const grid = order.exchangeGridProOrder ?? order.exchangeGridClassicOrder;
  const trend = grid?.trend ?? GRID_TREND.long;
  const isShort = trend === GRID_TREND.short;
  // Undefined until the orders are loaded, which shows as dashes. An empty list gives sums of 0
  // instead. For a long bot, buys of 2 at 100 and 1 at 90 make an `openQuote` of 290.
  const totals = rows && openOrderTotals(rows, order.orderType, trend);
  const { toFiatPrice } = NumberCommonUtils;
  return (
    <View style={[styles.card, { backgroundColor: coloursOf(theme).surface }]}>
      <HeaderColumns
        columns={[
          {
            title: $st('total_buy_orders', { quote }),
            value: totals ? toFiatPrice(totals.openQuote) : '--',
            currency: quote,
          },
          {
            title: $st('total_sell_orders', { base }),
            value: totals ? toFiatPrice(totals.openBase) : '--',
            currency: base,
          },
          {
            title: $st(netPriceTitleId(trend)),
            // The net price can't be calculated: the records of these bots lack the price of the
            // last trade.
            value: '--',
            currency: isShort ? base : quote,
            isAccented: true,
          },
        ]}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  card: { marginHorizontal: 12, marginBottom: 12, padding: 14, borderRadius: 12 },
});
