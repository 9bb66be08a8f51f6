import { memo, useDeferredValue, useEffect, useMemo, useRef, useState } from 'react';
import { type NativeMarket, ScrollView, StyleSheet, View } from 'react-native';
import { Constants } from '../../device/Constants';
import { tickerKey } from '../../device/GlobalTickerCache';
import { useFavoriteSymbolList } from '../../store/favoriteSymbolSlice';
import { SEARCH_ROW_HEIGHT, SearchMarketItemView } from './SearchMarketItemView';

interface SearchRowsProps {
  markets: readonly NativeMarket[];
  onPress: (market: NativeMarket) => void;
  onPressFavorite: (market: NativeMarket, isFavorite: boolean) => void;
}

interface BlockProps extends SearchRowsProps {
  blockIndex: number;
  favourites: ReadonlySet<string>;
}

/** The number of rows in a block: as many as are visible above the keyboard. */
const ROWS_OF_BLOCK = 8;
const BLOCK_HEIGHT = ROWS_OF_BLOCK * SEARCH_ROW_HEIGHT;
/**
 * How many blocks of rows to render, from the first visible one on. One of them is extra, for fast
 * scrolling.
 */
const RENDERED_BLOCKS = Math.ceil(Constants.screenHeight / BLOCK_HEIGHT) + 2;

/**
 * A block of rows. A row's React key is its index, so that rows are reused for other markets: this
 * is far quicker than creating new rows.
 */
const Block = memo(({ markets, blockIndex, favourites, ...handlers }: BlockProps) => (
  <View style={[styles.block, { top: blockIndex * BLOCK_HEIGHT }]}>
    {markets
      .slice(blockIndex * ROWS_OF_BLOCK, (blockIndex + 1) * ROWS_OF_BLOCK)
      .map((market, index) => (
        <SearchMarketItemView
          // biome-ignore lint/suspicious/noArrayIndexKey: see above
          key={index}
          item={market}
          isFavorite={favourites.has(tickerKey(market))}
          {...handlers}
        />
      ))}
  </View>
));

/**
 * Shows thousands of markets but renders only those near the visible area. After a key press the
 * first block is rendered at once and the others later, so that typing stays fluent.
 */
export const SearchRows = ({ markets, ...handlers }: SearchRowsProps) => {
  const deferredMarkets = useDeferredValue(markets);
  const { favoriteSymbols } = useFavoriteSymbolList();
  const favourites = useMemo(() => new Set(favoriteSymbols.map(tickerKey)), [favoriteSymbols]);
  const list = useRef<ScrollView>(null);
  const [firstVisibleBlock, setFirstVisibleBlock] = useState(0);
  const firstBlock = Math.max(firstVisibleBlock - 1, 0);
  const blockCount = firstVisibleBlock + RENDERED_BLOCKS - firstBlock;

  // biome-ignore lint/correctness/useExhaustiveDependencies: new results begin at the top
  useEffect(() => {
    list.current?.scrollTo({ y: 0, animated: false });
  }, [markets]);

  return (
    <ScrollView
      ref={list}
      keyboardShouldPersistTaps="always"
      scrollEventThrottle={16}
      onScroll={({ nativeEvent }) =>
        setFirstVisibleBlock(Math.floor(Math.max(nativeEvent.contentOffset.y, 0) / BLOCK_HEIGHT))
      }
    >
      <View style={{ height: markets.length * SEARCH_ROW_HEIGHT }}>
        {Array.from({ length: blockCount }, (_, index) => firstBlock + index).map((blockIndex) => (
          <Block
            key={blockIndex}
            blockIndex={blockIndex}
            markets={blockIndex === 0 ? markets : deferredMarkets}
            favourites={favourites}
            {...handlers}
          />
        ))}
      </View>
      <View style={styles.end} />
    </ScrollView>
  );
};

const styles = StyleSheet.create({
  block: { position: 'absolute', left: 0, right: 0 },
  end: { height: Constants.safeBottom + 24 },
});
