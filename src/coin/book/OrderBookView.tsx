/*
 * Shows the order book as a table under a bar that compares the total volumes of bids and asks.
 * Both are fed by one conversion of the raw depth data, which rounds and groups the prices.
 */
import {
  BidAskRatioBar,
  LoadingView,
  OrderbookView,
  transferOrderbookToOrderbookView,
} from '@kestrelvane/quilmo_trade_ui';
import type { DepthData } from '@kestrelvane/trade_processors';
import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';

interface OrderBookViewProps {
  depthData: DepthData | undefined;
  base: string;
  quote: string;
  /**
   * Number of decimals to which prices are rounded. Orders with the same rounded price share a row.
   */
  pricePrecision: number;
  amountPrecision: number;
}

const LEVELS = 10;
/**
 * Kept outside the component so that the table gets the same object on every render.
 */
const stylesProps = { enableIndex: true, enableTitle: true };

export const OrderBookView = ({
  depthData,
  base,
  quote,
  pricePrecision,
  amountPrecision,
}: OrderBookViewProps) => {
  // Stays undefined until depth data arrives; then the bar gets zeros and the table's place is
  // taken by a spinner.
  const book = useMemo(
    () =>
      depthData &&
      transferOrderbookToOrderbookView(depthData, LEVELS, pricePrecision, amountPrecision),
    [depthData, pricePrecision, amountPrecision],
  );
  return (
    <View>
      <BidAskRatioBar bidTotal={book?.bidTotalVolume ?? 0} askTotal={book?.askTotalVolume ?? 0} />
      <View style={styles.book}>
        {book ? (
          <OrderbookView
            base={base}
            quote={quote}
            orderBook={book}
            stylesProps={stylesProps}
            basePrecision={amountPrecision}
            quotePrecision={pricePrecision}
          />
        ) : (
          <LoadingView />
        )}
      </View>
    </View>
  );
};

/**
 * The fixed height holds for spinner and table alike, so the content below stays put.
 */
const styles = StyleSheet.create({ book: { height: 245 } });
