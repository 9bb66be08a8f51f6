import { useColours, useNumberFormat, useStr, useTheme } from '@kestrelvane/ui_base';
import { useMemo } from 'react';
import type { OrderbookEntry } from './mergeOrderbook';
import { createRowLook, OrderBookRow, type OrderBookSide } from './OrderBookRow';

/**
 * Renders one column of an order book, the bids or the asks. A row re-renders only when its values
 * or styles change.
 */
export const useOrderBookViewList = (
  rows: readonly OrderbookEntry[],
  side: OrderBookSide,
  onPress: ((row: OrderbookEntry) => void) | undefined,
  sideColor: string,
  textColor: string,
  enableIndex: boolean,
  basePrecision: number,
  quotePrecision: number,
) => {
  const { isDark } = useTheme();
  const { textFaint } = useColours();
  const format = useNumberFormat();
  const sideName = useStr()(`order_book_${side}`);
  const look = useMemo(
    () =>
      createRowLook(side, {
        price: sideColor,
        text: textColor,
        faint: textFaint,
        barOpacity: isDark ? 0.1 : 0.06,
      }),
    [side, sideColor, textColor, textFaint, isDark],
  );
  return useMemo(
    () =>
      rows.map((row, index) => (
        <OrderBookRow
          // biome-ignore lint/suspicious/noArrayIndexKey: each position keeps its animated bar
          key={index}
          {...row}
          sideName={sideName}
          level={enableIndex ? index + 1 : undefined}
          onPress={onPress}
          look={look}
          format={format}
          basePrecision={basePrecision}
          quotePrecision={quotePrecision}
        />
      )),
    [rows, sideName, onPress, look, enableIndex, basePrecision, quotePrecision, format],
  );
};
