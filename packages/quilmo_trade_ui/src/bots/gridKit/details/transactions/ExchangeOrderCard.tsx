/*
 * Draws one executed order as a card: a badge with the operation and the time on top, and price,
 * fee and total below. The wording depends on the market: spot orders are named after their side,
 * futures orders after whether they open or close the position. The colour follows the side alone,
 * so a sell that opens a short position still has the colour of a fall.
 */
import { type ExchangeOrder, GRID_TREND, NumberCommonUtils } from '@kestrelvane/trade_lib';
import { coloursOf, type DateFormatter, type Str, type ThemeData } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { Constants } from '../../../../kit/text/Constants';
import { PText } from '../../../../kit/text/PText';
import type { DetailSymbol } from '../DetailSymbol';
import { TextBadge } from './TextBadge';

interface ExchangeOrderCardProps {
  order: ExchangeOrder;
  isFuture: boolean;
  /**
   * Matters only for futures. Without it the order is worded as in a long position.
   */
  trend?: GRID_TREND;
  /** The names of the bot's two coins, as the user sees them. */
  base: string;
  quote: string;
  symbolInfo?: DetailSymbol;
  dateFormatter: DateFormatter;
  theme: ThemeData;
  $st: Str;
}

const { effectiveDecimal } = NumberCommonUtils;

/**
 * Limit for the fee and the total, and for the price if the symbol gives no precision.
 */
const DECIMALS = 8;

/**
 * The message ids for an order on futures. In a short position, sells open the position and buys
 * close it.
 */
const futureTitles = (isBuy: boolean, trend?: GRID_TREND) =>
  isBuy === (trend !== GRID_TREND.short)
    ? { operation: 'trade_future_operate_open', fee: 'trade_future_transaction_fee_buy' }
    : { operation: 'trade_future_operate_stop', fee: 'trade_future_transaction_fee_sell' };

export const ExchangeOrderCard = ({
  order,
  isFuture,
  trend,
  base,
  quote,
  symbolInfo,
  dateFormatter,
  theme,
  $st,
}: ExchangeOrderCardProps) => {
  const { rise, fall, text, textSoft, onBrand } = coloursOf(theme);
  const trade = order.exchangeCustomOrder;
  // Everything below reads from `trade`, so an order without it draws nothing.
  if (!trade) return null;
  // Any side other than 'buy', even a missing one, is treated as a sell.
  const isBuy = trade.side === 'buy';
  const colour = isBuy ? rise : fall;
  const side = isBuy ? 'buy' : 'sell';
  // For futures, a sell in a short position compares false with false, which is equal and gives
  // the "open" ids. A sell in a long one compares false with true and gives the "stop" ids.
  const titles = isFuture
    ? futureTitles(isBuy, trend)
    : { operation: `grid_transaction_${side}`, fee: `grid_transaction_${side}_fee` };
  // A missing price and a price of 0 both appear as dashes.
  const price = trade.avgDealPrice
    ? effectiveDecimal(trade.avgDealPrice, symbolInfo?.precision ?? DECIMALS)
    : '--';
  // Price and total carry the order's own quote coin in capitals; the fee carries the `quote` prop
  // as it was passed in.
  const coin = order.quote.toUpperCase();
  // The order counts: the figure at index 2 is aligned to the right edge. Titles serve as React
  // keys and must differ. Only the total brings its own colour; the others fall back to the normal
  // text colour.
  const figures = [
    { title: $st('trade_page_price_placeholder'), currency: coin, value: price },
    {
      title: $st(titles.fee),
      currency: quote,
      value: effectiveDecimal(trade.feeInQuote ?? 0, DECIMALS),
    },
    {
      title: $st('trade_order_category_total'),
      currency: coin,
      value: effectiveDecimal(trade.filled_value, DECIMALS),
      colour,
    },
  ];
  return (
    <View style={styles.card}>
      <View style={styles.header}>
        <TextBadge background={colour} colour={onBrand}>
          {$st(titles.operation, { base })}
        </TextBadge>
        <PText style={[styles.small, { color: textSoft }]}>
          {dateFormatter.year_minute(order.lastTradeTime || order.timestamp)}
        </PText>
      </View>
      <View style={styles.figures}>
        {figures.map(({ title, currency, value, colour: own }, index) => (
          <View key={title} style={[styles.figure, index === 2 && styles.atEnd]}>
            <PText style={[styles.small, { color: textSoft }]}>{`${title}(${currency})`}</PText>
            <PText style={[styles.value, { color: own ?? text }]}>{value}</PText>
          </View>
        ))}
      </View>
    </View>
  );
};

const styles = StyleSheet.create({
  card: { paddingVertical: 10 },
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  small: { fontSize: 11, lineHeight: 15 },
  figures: { flexDirection: 'row', gap: 8, marginTop: 8 },
  figure: { flex: 1 },
  atEnd: { alignItems: 'flex-end' },
  value: { marginTop: 2, fontSize: 12, lineHeight: 17, fontWeight: Constants.bold },
});
