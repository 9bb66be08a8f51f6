import {
  type ClearButtonTextInputHandle,
  LoadingView,
  shieldTaps,
  useOnce,
  useRouteParams,
} from '@kestrelvane/quilmo_trade_ui';
import { coloursOf, Text, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { useCallback, useRef, useState } from 'react';
import { type NativeMarket, ScrollView, StyleSheet, View } from 'react-native';
import { Constants } from '../../device/Constants';
import { addSearchHistoryIfNeed } from '../../device/searchHistory';
import { SearchHeader } from '../../widgets/SearchHeader';
import { useAppStyle } from '../../widgets/useAppStyle';
import { openCoinMarketPage } from '../openCoinMarketPage';
import { updateFavoriteSymbol } from '../updateFavoriteSymbol';
import { SearchEmptyView } from './SearchEmptyView';
import { SearchRows } from './SearchRows';
import { useMarketSearch } from './useMarketSearch';

interface SearchParams {
  /**
   * The only exchange to search; all exchanges when absent. If given, the selected pair is passed
   * to `setSymbol` instead of opening its coin screen.
   */
  selectedExchange?: string;
  setSymbol?: (market: NativeMarket) => void;
}

/** Searches markets by coins, exchange or the coin's full name. */
const SearchPage = () => {
  const str = useStr();
  const styles = useStyle(createStyles);
  const appStyle = useAppStyle();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const { selectedExchange, setSymbol } = useRouteParams<SearchParams>();
  const { markets, search, isListLoaded, hasNoResults } = useMarketSearch(selectedExchange);
  const input = useRef<ClearButtonTextInputHandle>(null);
  // Whether the search field has a text. The text itself is not state, so that a key press renders
  // the page only once its results arrive.
  const [isSearching, setSearching] = useState(false);
  const query = useRef('');

  const handleInput = useCallback(
    (text: string) => {
      query.current = text.trim();
      setSearching(query.current !== '');
      search(text);
    },
    [search],
  );
  const searchAgain = (earlier: string) => {
    if (!earlier) return;
    input.current?.setText(earlier);
    handleInput(earlier);
  };

  // Only once: a second tap during the closing animation would close the screen below, too.
  const pick = useOnce((market: NativeMarket) => {
    setSymbol?.(market);
    navigation.goBack();
  });
  const choose = useCallback(
    (market: NativeMarket) => {
      addSearchHistoryIfNeed(query.current);
      shieldTaps();
      if (selectedExchange) {
        pick(market);
      } else {
        openCoinMarketPage(navigation, market.base, market.quote, market.exchange).catch(() => {});
      }
    },
    [navigation, selectedExchange, pick],
  );
  const star = useCallback(
    ({ exchange, base, quote }: NativeMarket, isFavorite: boolean) =>
      updateFavoriteSymbol({ exchange, base, quote }, !isFavorite, str),
    [str],
  );

  const list = hasNoResults ? (
    <View style={appStyle.emptyContainer}>
      <Text style={appStyle.emptyText}>{str('setting_item_currency_search_no_result')}</Text>
    </View>
  ) : (
    <SearchRows markets={markets} onPress={choose} onPressFavorite={star} />
  );
  const results = isListLoaded ? list : <LoadingView />;
  return (
    <View style={styles.page}>
      <SearchHeader ref={input} searchHint="BTC USDT Binance" onSearchChanged={handleInput} />
      {isSearching || selectedExchange ? (
        results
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
