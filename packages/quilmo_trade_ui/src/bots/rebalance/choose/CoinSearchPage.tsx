/*
 * Lays out a coin selection page: a search bar, a pager over the given pages, and optional
 * children below it, such as a confirm bar. It doesn't keep the search text; changes go to
 * `onSearch`, and the caller has to feed the text back into the content of the pages.
 */
import { useColours, useStr } from '@kestrelvane/ui_base';
import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import { NavSearchBar } from '../../../kit/headers/NavSearchBar';
import { IndicatorPager, type PagerPage } from '../../../kit/pager/IndicatorPager';
import { TitleIndicator } from '../../../kit/pager/TitleIndicator';

interface CoinSearchPageProps extends PropsWithChildren {
  pages: readonly PagerPage[];
  onSearch: (text: string) => void;
}

export const CoinSearchPage = ({ pages, onSearch, children }: CoinSearchPageProps) => {
  const $st = useStr();
  const { ground } = useColours();
  return (
    <View style={[styles.page, { backgroundColor: ground }]}>
      <NavSearchBar
        title={$st('balance_coin_select_title')}
        placeholder={$st('symbol_search_empty_hint')}
        onTextChanged={onSearch}
      />
      <IndicatorPager Indicator={TitleIndicator} pages={pages} />
      {children}
    </View>
  );
};

const styles = StyleSheet.create({ page: { flex: 1 } });
