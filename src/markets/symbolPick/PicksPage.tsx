/*
 * Picks the user's favourites out of the exchange's pairs and lets `ListPage` show them.
 */
import { useMemo } from 'react';
import { useFavoriteSymbolList } from '../../store/favoriteSymbolSlice';
import type { SymbolData } from '../symbols/toSymbolData';
import { ListPage, type PickerTabProps } from './ListPage';

interface PicksPageProps extends PickerTabProps {
  symbolData: SymbolData;
}

/** The tab of the pair picker with the user's favourites on this exchange. */
export const PicksPage = ({ symbolData, ...tab }: PicksPageProps) => {
  const { favoriteSymbols } = useFavoriteSymbolList();
  const { exchange } = tab;
  // The exchange must match, too, as the same pair may be a favourite elsewhere. Favourites that
  // `allSymbols` lacks don't appear.
  const symbols = useMemo(
    () =>
      symbolData.allSymbols.filter(({ base, quote }) =>
        favoriteSymbols.some(
          (pair) => pair.exchange === exchange && pair.base === base && pair.quote === quote,
        ),
      ),
    [symbolData, favoriteSymbols, exchange],
  );
  return <ListPage {...tab} symbols={symbols} />;
};
