import type { DepthData } from '@kestrelvane/trade_processors';
import { useTheme } from '@kestrelvane/ui_base';
import { useMemo } from 'react';
import { ActivityIndicator, View } from 'react-native';
import { BidAskRatioBar } from './BidAskRatioBar';
import { amountDecimalsOf, type BookSymbol, priceDecimalsOf } from './bookSymbol';
import { transferOrderbookToOrderbookView } from './mergeOrderbook';
import { OrderbookView } from './OrderbookView';

const LEVELS = 10;
const EMPTY = { bids: [], asks: [] };

interface SymbolOrderBookViewProps {
  symbol: BookSymbol;
  orderBook: Pick<DepthData, 'bids' | 'asks'> | undefined;
  /** To how many decimals prices are rounded. Defaults to the decimals of the pair's prices. */
  precision?: number;
}

/**
 * Ten bids and ten asks, below a bar that compares the volume of both sides. Rows can't be tapped.
 */
export const SymbolOrderBookView = ({
  symbol,
  orderBook = EMPTY,
  precision = priceDecimalsOf(symbol),
}: SymbolOrderBookViewProps) => {
  const theme = useTheme();
  const amountDecimals = amountDecimalsOf(symbol);
  const rows = useMemo(
    () => transferOrderbookToOrderbookView(orderBook, LEVELS, precision, amountDecimals),
    [orderBook, precision, amountDecimals],
  );
  return (
    <View>
      <BidAskRatioBar bidTotal={rows.bidTotalVolume} askTotal={rows.askTotalVolume} />
      {rows.bids.length + rows.asks.length === 0 ? (
        <ActivityIndicator color={theme.colorLoading} />
      ) : (
        <OrderbookView
          base={symbol.baseDisplay}
          quote={symbol.quote}
          orderBook={rows}
          stylesProps={{ enableIndex: true, enableTitle: true }}
          basePrecision={amountDecimals}
          quotePrecision={precision}
        />
      )}
    </View>
  );
};
