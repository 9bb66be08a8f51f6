/*
 * Narrows the exchange's pairs to those in the leverage list and passes that list on, so that
 * `ListPage` can tag each row with its maximum.
 */
import { LoadingView } from '@kestrelvane/quilmo_trade_ui';
import { useMemo } from 'react';
import type { SymbolData } from '../symbols/toSymbolData';
import { useLeverageSymbols } from '../symbols/useLeverageSymbols';
import { ListPage, type PickerTabProps } from './ListPage';

interface LeveragePageProps extends PickerTabProps {
  symbolData: SymbolData;
}

/** The tab of the pair picker with the pairs that leveraged grid bots can trade. */
export const LeveragePage = ({ symbolData, ...tab }: LeveragePageProps) => {
  const config = useLeverageSymbols();
  // Must stay above the early return, because hooks have to run in the same order on every render.
  // Without a list it yields no pairs.
  const symbols = useMemo(
    () =>
      symbolData.allSymbols.filter(({ base, quote }) =>
        config?.some((pair) => pair.base === base && pair.quote === quote),
      ),
    [symbolData, config],
  );
  if (!config) return <LoadingView />;
  return <ListPage {...tab} symbols={symbols} leverageConfig={config} />;
};
