import type { ClearButtonTextInputHandle } from '@kestrelvane/quilmo_trade_ui';
import { coloursOf, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { FlatList, type NativeMarket, ScrollView, StyleSheet, View } from 'react-native';
import { Constants } from '../../device/Constants';
import { tickerKey } from '../../device/GlobalTickerCache';
import { addSearchHistoryIfNeed } from '../../device/searchHistory';
import { useRouteParams } from '../../navigation/useRouteParams';
import { useFavoriteSymbolList } from '../../store/favoriteSymbolSlice';
import { SearchHeader } from '../../widgets/SearchHeader';
import { openCoinMarketPage } from '../openCoinMarketPage';
import { updateFavoriteSymbol } from '../updateFavoriteSymbol';
import { SearchEmptyView } from './SearchEmptyView';
import { SEARCH_ROW_HEIGHT, SearchMarketItemView } from './SearchMarketItemView';
import { useMarketSearch } from './useMarketSearch';

interface SearchParams {
  /** Offers only pairs of this exchange, and hands the chosen one back. */
  selectedExchange?: string;
  setSymbol?: (market: NativeMarket) => void;
}

/** At a key press each place takes another market, which is far quicker than to make new rows. */
const placeOf = (_: unknown, index: number) => String(index);

const layoutOf = (_: unknown, index: number) => ({
  index,
  length: SEARCH_ROW_HEIGHT,
  offset: SEARCH_ROW_HEIGHT * index,
});

/** Finds a market by its coins, its exchange or the coin's name. */
const SearchPage = () => {
  const str = useStr();
  const styles = useStyle(createStyles);
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const { selectedExchange, setSymbol } = useRouteParams<SearchParams>();
  const { markets, shownTurn, search } = useMarketSearch(selectedExchange);
  const { favoriteSymbols } = useFavoriteSymbolList();
  const favourites = useMemo(() => new Set(favoriteSymbols.map(tickerKey)), [favoriteSymbols]);
  const input = useRef<ClearButtonTextInputHandle>(null);
  // Only whether there is a text: each letter draws the page once, with what it has found.
  const [isSearching, setSearching] = useState(false);
  const query = useRef('');
  const isPicked = useRef(false);
  const list = useRef<FlatList<NativeMarket>>(null);
  const isScrolled = useRef(false);

  // biome-ignore lint/correctness/useExhaustiveDependencies: new finds begin at the top
  useEffect(() => {
    if (isScrolled.current) list.current?.scrollToOffset({ offset: 0, animated: false });
  }, [shownTurn]);

  const type = useCallback(
    (typed: string) => {
      query.current = typed.trim();
      setSearching(query.current !== '');
      search(typed);
    },
    [search],
  );
  const searchAgain = (earlier: string) => {
    if (!earlier) return;
    input.current?.setText(earlier);
    type(earlier);
  };

  const choose = useCallback(
    (market: NativeMarket) => {
      // A second tap during the closing movement would leave the screen below, too.
      if (isPicked.current) return;
      addSearchHistoryIfNeed(query.current);
      if (selectedExchange) {
        isPicked.current = true;
        setSymbol?.(market);
        navigation.goBack();
      } else {
        openCoinMarketPage(navigation, market.base, market.quote, market.exchange).catch(() => {});
      }
    },
    [navigation, selectedExchange, setSymbol],
  );
  const star = useCallback(
    ({ exchange, base, quote }: NativeMarket, isFavorite: boolean) =>
      updateFavoriteSymbol({ exchange, base, quote }, !isFavorite, str),
    [str],
  );

  return (
    <View style={styles.page}>
      <SearchHeader ref={input} searchHint="BTC USDT Binance" onSearchChanged={type} />
      {isSearching || selectedExchange ? (
        <FlatList
          ref={list}
          data={markets}
          onScroll={({ nativeEvent }) => {
            isScrolled.current = nativeEvent.contentOffset.y > 0;
          }}
          keyExtractor={placeOf}
          getItemLayout={layoutOf}
          initialNumToRender={8}
          windowSize={2}
          keyboardShouldPersistTaps="always"
          contentContainerStyle={styles.end}
          renderItem={({ item }) => (
            <SearchMarketItemView
              item={item}
              isFavorite={favourites.has(tickerKey(item))}
              onPress={choose}
              onPressFavorite={star}
            />
          )}
        />
      ) : (
        <ScrollView keyboardShouldPersistTaps="always" contentContainerStyle={styles.end}>
          <SearchEmptyView onPressHistory={searchAgain} />
        </ScrollView>
      )}
    </View>
  );
};

export default SearchPage;

const createStyles = (theme: ThemeData) =>
  StyleSheet.create({
    page: {
      flex: 1,
      paddingTop: Constants.statusBarHeight,
      backgroundColor: coloursOf(theme).page,
    },
    end: { paddingBottom: Constants.safeBottom + 24 },
  });
