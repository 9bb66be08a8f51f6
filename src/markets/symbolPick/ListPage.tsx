/*
 * Sorts the pairs it is given and shows them below a header that changes the order. The tabs of
 * the picker differ only in the pairs and the leverage list they pass in; each mounted list keeps
 * its own order.
 */
import type { ExchangeSymbol } from '@kestrelvane/trade_lib';
import { useStr } from '@kestrelvane/ui_base';
import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { TickerMap } from '../../device/GlobalTickerCache';
import type { LeverageSymbol } from '../symbols/useLeverageSymbols';
import { ListHeader } from './ListHeader';
import { PickSort } from './PickSort';
import { SymbolRows } from './SymbolRows';
import { sortSymbols } from './symbolSort';

/**
 * What every tab gets from `SymbolPickPage`. `focused` is true just for the tab in front.
 */
export interface PickerTabProps {
  exchange: string;
  focused: boolean;
  onPress: (symbol: ExchangeSymbol) => void;
  tickerMap: TickerMap;
}

interface ListPageProps extends PickerTabProps {
  symbols: readonly ExchangeSymbol[];
  /** The maximum leverage of the pairs. If given, each row shows it in a tag. */
  leverageConfig?: readonly LeverageSymbol[];
}

export const ListPage = ({ symbols, leverageConfig, ...tab }: ListPageProps) => {
  const str = useStr();
  const [sort, setSort] = useState<PickSort>(PickSort.baseAsc);
  const { exchange, tickerMap } = tab;
  // Prices are an input of the order, so a new `tickerMap` sorts again.
  const sorted = useMemo(
    () => sortSymbols(symbols, { sort, exchange, tickers: tickerMap }),
    [symbols, sort, exchange, tickerMap],
  );

  // Gives undefined, thus no tag, without a leverage list or for a pair that isn't in it. A
  // maximum of 5 gives "5X".
  const leverageOf = ({ base, quote }: ExchangeSymbol) => {
    const pair = leverageConfig?.find((entry) => entry.base === base && entry.quote === quote);
    return pair && `${pair.maxLeverage}X`;
  };

  return (
    <View style={styles.page}>
      <ListHeader sort={sort} setSort={setSort} tickerMap={tickerMap} />
      <SymbolRows {...tab} symbols={sorted} tagOf={leverageOf} emptyText={str('no_data')} />
    </View>
  );
};

const styles = StyleSheet.create({ page: { flex: 1 } });
