/*
 * Stacks the price view and the order book of one pair in a card. It holds no state and only
 * forwards props: the same symbol goes to both parts, so they can't show different pairs, and
 * `onKlineClick` becomes the price view's `onDetailPress`.
 */
import type { ExchangeSymbol } from '@kestrelvane/trade_lib';
import { useColours } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { TradeOrderBook, type TradeOrderBookProps } from '../orderBook/TradeOrderBook';
import { TradeTickerView, type TradeTickerViewProps } from './TradeTickerView';

interface TradeAssistViewProps
  extends Pick<TradeTickerViewProps, 'ticker' | 'timeLineView' | 'onChangeSymbol'>,
    Pick<TradeOrderBookProps, 'useOrderBookData'> {
  symbol: ExchangeSymbol;
  onKlineClick: () => void;
}

/** The pair's price and order book, shown beside an order form. */
export const TradeAssistView = ({
  symbol,
  useOrderBookData,
  onKlineClick,
  ...ticker
}: TradeAssistViewProps) => (
  <View style={[styles.card, { backgroundColor: useColours().surface }]}>
    <TradeTickerView {...ticker} symbol={symbol} onDetailPress={onKlineClick} />
    <TradeOrderBook symbol={symbol} useOrderBookData={useOrderBookData} />
  </View>
);

/**
 * The height is fixed, so content that grows beyond it is cut off.
 */
const styles = StyleSheet.create({
  card: { height: 261, padding: 12, borderRadius: 16, overflow: 'hidden' },
});
