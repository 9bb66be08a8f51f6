import type { ExchangeSymbol, TradeAPIImpl } from '@kestrelvane/trade_lib';
import { useColours, useStr } from '@kestrelvane/ui_base';
import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { NavSearchBar } from '../../../kit/headers/NavSearchBar';
import { useRouteParams } from '../../../kit/host/useRouteParams';
import { IndicatorPager } from '../../../kit/pager/IndicatorPager';
import { TitleIndicator } from '../../../kit/pager/TitleIndicator';
import { SRDoubleChooseCoinLeverage, SRDoubleChooseCoinSpot } from './CoinLists';

interface SRDoubleChooseCoinParams {
  tradeAPI: TradeAPIImpl;
  /** What is taken already. */
  except: readonly ExchangeSymbol[];
  /** Whether the coin is for a chart of two coins. */
  type: 'combine_kline';
  onChoose: (symbol: ExchangeSymbol) => void;
}

/** The page on which one coin is picked. */
export const SRDoubleChooseCoin = () => {
  const $st = useStr();
  const { ground } = useColours();
  const navigation = useNavigation();
  const [searchText, setSearchText] = useState('');
  const { tradeAPI, except, type, onChoose } = useRouteParams<SRDoubleChooseCoinParams>();
  if (!tradeAPI) return null;

  const choose = (symbol: ExchangeSymbol) => {
    onChoose?.(symbol);
    if (navigation.canGoBack()) navigation.goBack();
  };
  const list = { tradeAPI, except, searchText, onChoose: choose };
  const tip =
    type === 'combine_kline'
      ? 'combine_kline_leverage_choose_coin_tip'
      : 'smart_rebalance_leverage_coin_tip';
  return (
    <View style={[styles.page, { backgroundColor: ground }]}>
      <NavSearchBar
        title={$st('balance_coin_select_title')}
        placeholder={$st('symbol_search_empty_hint')}
        onTextChanged={setSearchText}
      />
      <IndicatorPager
        Indicator={TitleIndicator}
        pages={[
          {
            key: 'spot',
            title: $st('trade_spot'),
            children: <SRDoubleChooseCoinSpot {...list} />,
          },
          {
            key: 'leveraged',
            title: $st('leveraged_small'),
            children: <SRDoubleChooseCoinLeverage {...list} footerText={$st(tip)} />,
          },
        ]}
      />
    </View>
  );
};

const styles = StyleSheet.create({ page: { flex: 1 } });
