import { useMemo } from 'react';
import type { SymbolData } from '../symbols/toSymbolData';
import { ListPage, type PickerTabProps } from './ListPage';

interface QuotePageProps extends PickerTabProps {
  symbolData: SymbolData;
  quote: string;
}

/** The tab of the pair picker with all pairs of one quote coin, such as USDT. */
export const QuotePage = ({ symbolData, quote, ...tab }: QuotePageProps) => {
  const symbols = useMemo(
    () => symbolData.allSymbols.filter((symbol) => symbol.quote === quote),
    [symbolData, quote],
  );
  return <ListPage {...tab} symbols={symbols} />;
};
