import { useNumberFormat, useTheme } from '@kestrelvane/ui_base';
import { useMemo } from 'react';
import type { OrderbookEntry } from './mergeOrderbook';
import { OrderBookRow } from './OrderBookRow';

export type OrderBookSide = 'bids' | 'asks';

/** The rows of one column, drawn anew only when their figures or their look change. */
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
  const format = useNumberFormat();
  return useMemo(
    () =>
      rows.map((row, index) => (
        <OrderBookRow
          // biome-ignore lint/suspicious/noArrayIndexKey: a place keeps its bar when prices move on
          key={index}
          {...row}
          side={side}
          level={enableIndex ? index + 1 : undefined}
          onPress={onPress}
          sideColor={sideColor}
          textColor={textColor}
          barOpacity={isDark ? 0.1 : 0.06}
          format={format}
          basePrecision={basePrecision}
          quotePrecision={quotePrecision}
        />
      )),
    [
      rows,
      side,
      onPress,
      sideColor,
      textColor,
      enableIndex,
      basePrecision,
      quotePrecision,
      isDark,
      format,
    ],
  );
};
