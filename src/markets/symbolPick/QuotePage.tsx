/*
 * Shows the exchange's pairs with one quote, such as all USDT pairs for "USDT", in a `ListPage`
 * that sorts them.
 */
import { useMemo } from 'react';
import type { SymbolData } from '../symbols/toSymbolData';
import { ListPage, type PickerTabProps } from './ListPage';

interface QuotePageProps extends PickerTabProps {
  symbolData: SymbolData;
  quote: string;
}

export const QuotePage = ({ symbolData, quote, ...tab }: QuotePageProps) => {
  const symbols = useMemo(
    () => symbolData.allSymbols.filter((symbol) => symbol.quote === quote),
    [symbolData, quote],
  );
  return <ListPage {...tab} symbols={symbols} />;
};
