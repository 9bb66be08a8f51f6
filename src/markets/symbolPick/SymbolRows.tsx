import type { ExchangeSymbol } from '@kestrelvane/trade_lib';
import { Text } from '@kestrelvane/ui_base';
import { useMemo, useState } from 'react';
import { FlatList, View, type ViewToken } from 'react-native';
import { type TickerMap, tickerKey } from '../../device/GlobalTickerCache';
import { usePageActive } from '../../navigation/usePageActive';
import { useFavoriteSymbolList } from '../../store/favoriteSymbolSlice';
import { useAppStyle } from '../../widgets/useAppStyle';
import { ItemView, ROW_HEIGHT } from './ItemView';

interface SymbolRowsProps {
  exchange: string;
  symbols: readonly ExchangeSymbol[];
  tickerMap: TickerMap;
  /** Whether the tab with these rows is selected. */
  focused: boolean;
  onPress: (symbol: ExchangeSymbol) => void;
  /** Returns a short tag to show behind the pair, if it has one. */
  tagOf?: (symbol: ExchangeSymbol) => string | undefined;
  emptyText: string;
}

const layoutOf = (_: unknown, index: number) => ({
  index,
  length: ROW_HEIGHT,
  offset: ROW_HEIGHT * index,
});

/** A list of pairs of one exchange. Only visible rows update their prices. */
export const SymbolRows = ({
  exchange,
  symbols,
  tickerMap,
  focused,
  onPress,
  tagOf,
  emptyText,
}: SymbolRowsProps) => {
  const appStyle = useAppStyle();
  const isVisible = usePageActive() && focused;
  const { favoriteSymbols } = useFavoriteSymbolList();
  const favourites = useMemo(() => new Set(favoriteSymbols.map(tickerKey)), [favoriteSymbols]);
  // The pairs in the visible rows. Undefined until the list reports them; until then, every row
  // counts as visible.
  const [visibleSymbols, setVisibleSymbols] = useState<ReadonlySet<string>>();
  // FlatList doesn't allow `onViewableItemsChanged` to change after the first render.
  const [onViewableItemsChanged] = useState(
    () =>
      ({ viewableItems }: { viewableItems: ViewToken<ExchangeSymbol>[] }) =>
        setVisibleSymbols(new Set(viewableItems.map(({ item }) => item.symbol))),
  );

  return (
    <FlatList
      data={symbols}
      keyExtractor={({ symbol }) => symbol}
      getItemLayout={layoutOf}
      keyboardShouldPersistTaps="always"
      contentContainerStyle={appStyle.contentContainerStyle}
      onViewableItemsChanged={onViewableItemsChanged}
      ListEmptyComponent={
        <View style={appStyle.emptyContainer}>
          <Text style={appStyle.emptyText}>{emptyText}</Text>
        </View>
      }
      renderItem={({ item }) => {
        const key = tickerKey({ exchange, base: item.base, quote: item.quote });
        return (
          <ItemView
            exchange={exchange}
            symbol={item}
            isFavorite={favourites.has(key)}
            focused={isVisible && (visibleSymbols?.has(item.symbol) ?? true)}
            ticker={tickerMap[key]}
            onPress={onPress}
            extra={tagOf?.(item)}
          />
        );
      }}
    />
  );
};
