/*
 * Lets the user search the pairs of one exchange and hands the tapped pair to the `onResult` route
 * parameter. The typed text and the chosen sort order are state of the page: `matchSymbols`
 * filters the pairs by the text, then `sortSymbols` orders the matches with the current tickers.
 * While the text is blank, the page shows `SearchEmptyView` instead, whose earlier searches feed
 * back into the same text state.
 */
import {
  type ClearButtonTextInputHandle,
  LoadingView,
  SearchHeader,
  useRouteParams,
} from '@kestrelvane/quilmo_trade_ui';
import { useStr } from '@kestrelvane/ui_base';
import { useMemo, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Constants } from '../../device/Constants';
import { addSearchHistoryIfNeed } from '../../device/searchHistory';
import { useExchangeTickerMap } from '../live/useExchangeTickerMap';
import { SearchEmptyView } from '../search/SearchEmptyView';
import { useSearchCompareFn } from '../search/useSearchCompareFn';
import { useSymbolData } from '../symbols/useSymbolData';
import { ListHeader } from './ListHeader';
import { PickSort } from './PickSort';
import type { SymbolSearchParams } from './SymbolPickParams';
import { SymbolRows } from './SymbolRows';
import { matchSymbols, sortSymbols } from './symbolSort';
import { usePickOnce } from './usePickOnce';

export const SymbolSearchPage = () => {
  const str = useStr();
  const { exchange = '', isFuture = false, onResult } = useRouteParams<SymbolSearchParams>();
  const symbolData = useSymbolData(exchange, isFuture);
  const tickerMap = useExchangeTickerMap(exchange);
  const compare = useSearchCompareFn();
  const input = useRef<ClearButtonTextInputHandle>(null);
  const [text, setText] = useState('');
  // `baseAsc` has no comparison of its own in `sortSymbols`, so the page starts with the order of
  // `compare`.
  const [sort, setSort] = useState<PickSort>(PickSort.baseAsc);
  // `usePickOnce` goes back before it runs this callback, so `onResult` may close a further
  // screen. The history receives the typed text, not the selected pair.
  const pick = usePickOnce((symbol) => {
    addSearchHistoryIfNeed(text);
    onResult?.(symbol);
  });

  const allSymbols = symbolData?.allSymbols;
  // Depends on `tickerMap`, so rows sorted by price or change can move when new tickers arrive.
  const found = useMemo(
    () =>
      sortSymbols(matchSymbols(allSymbols ?? [], text), {
        sort,
        exchange,
        tickers: tickerMap,
        compareByName: compare,
      }),
    [allSymbols, text, sort, exchange, tickerMap, compare],
  );
  const searchAgain = (earlier: string) => {
    if (!earlier) return;
    // The input field and the `text` state are set separately: the first changes what the user
    // sees, the second what is searched.
    input.current?.setText(earlier);
    setText(earlier);
  };

  // Has to stay below the hooks, because React needs the same hooks in each render.
  if (!symbolData) return <LoadingView />;
  return (
    <View style={styles.page}>
      <SearchHeader
        ref={input}
        searchHint={str('search_coin_placeholder')}
        onSearchChanged={setText}
      />
      {text.trim() ? (
        <>
          <ListHeader sort={sort} setSort={setSort} tickerMap={tickerMap} />
          <SymbolRows
            exchange={exchange}
            symbols={found}
            tickerMap={tickerMap}
            focused
            onPress={pick}
            emptyText={str('setting_item_currency_search_no_result')}
          />
        </>
      ) : (
        <ScrollView keyboardShouldPersistTaps="always">
          <SearchEmptyView onPressHistory={searchAgain} />
        </ScrollView>
      )}
    </View>
  );
};

export default SymbolSearchPage;

const styles = StyleSheet.create({
  page: { flex: 1, paddingTop: Constants.statusBarHeight + 8 },
});
