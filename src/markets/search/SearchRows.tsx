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

/** As many rows as the keyboard leaves in sight. */
const ROWS_OF_BLOCK = 8;
const BLOCK_HEIGHT = ROWS_OF_BLOCK * SEARCH_ROW_HEIGHT;
/** From the first visible one on, with one more for fast scrolling. */
const RENDERED_BLOCKS = Math.ceil(Constants.screenHeight / BLOCK_HEIGHT) + 2;

/** Each row keeps its place and takes another market, which is far quicker than to make new rows. */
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
 * Thousands of found markets, of which only those near the screen are drawn. At a key press the
 * first block is drawn at once and the others after it, so that no letter waits for them.
 */
export const SearchRows = ({ markets, ...handlers }: SearchRowsProps) => {
  const deferredMarkets = useDeferredValue(markets);
  const { favoriteSymbols } = useFavoriteSymbolList();
  const favourites = useMemo(() => new Set(favoriteSymbols.map(tickerKey)), [favoriteSymbols]);
  const list = useRef<ScrollView>(null);
  const [firstVisibleBlock, setFirstVisibleBlock] = useState(0);
  const firstBlock = Math.max(firstVisibleBlock - 1, 0);
  const blockCount = firstVisibleBlock + RENDERED_BLOCKS - firstBlock;

  // biome-ignore lint/correctness/useExhaustiveDependencies: new finds begin at the top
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
