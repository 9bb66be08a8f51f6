import { LoadingView } from '@kestrelvane/quilmo_trade_ui';
import { ExchangeID } from '@kestrelvane/trade_lib';
import { useMemo } from 'react';
import type { SymbolData } from '../symbols/toSymbolData';
import { useLeverageSymbols } from '../symbols/useLeverageSymbols';
import { ListPage, type PickerTabProps } from './ListPage';

interface LeveragePageProps extends PickerTabProps {
  symbolData?: SymbolData;
}

/** The tab of the pair picker with the pairs that leveraged grid bots can trade. */
export const LeveragePage = ({ symbolData, ...tab }: LeveragePageProps) => {
  const config = useLeverageSymbols();
  const allSymbols = tab.exchange === ExchangeID.QUILMOV2 ? symbolData?.allSymbols : undefined;
  const symbols = useMemo(
    () =>
      (allSymbols ?? []).filter(({ base, quote }) =>
        config?.some((pair) => pair.base === base && pair.quote === quote),
      ),
    [allSymbols, config],
  );
  if (!config) return <LoadingView />;
  return <ListPage {...tab} symbols={symbols} leverageConfig={config} />;
};
