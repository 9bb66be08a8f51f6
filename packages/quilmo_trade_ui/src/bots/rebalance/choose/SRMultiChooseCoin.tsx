import type { ExchangeSymbol, TradeAPIImpl } from '@kestrelvane/trade_lib';
import { useColours, useStr } from '@kestrelvane/ui_base';
import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { NavSearchBar } from '../../../kit/headers/NavSearchBar';
import { useRouteParams } from '../../../kit/host/useRouteParams';
import { IndicatorPager } from '../../../kit/pager/IndicatorPager';
import { TitleIndicator } from '../../../kit/pager/TitleIndicator';
import { SRMultiChooseCoinLeverage, SRMultiChooseCoinSpot } from './CoinLists';
import { ConfirmCoins } from './ConfirmCoins';
import { SRMultiChooseCoinIndex } from './SRMultiChooseCoinIndex';
import { useCoinSelection } from './useCoinSelection';

interface SRMultiChooseCoinParams {
  tradeAPI: TradeAPIImpl;
  /** The coins that are chosen already, in their order. */
  defaultSymbols: readonly ExchangeSymbol[];
  onChoose: (symbols: readonly ExchangeSymbol[]) => void;
}

/** The page on which the coins of a basket are picked. */
export const SRMultiChooseCoin = () => {
  const $st = useStr();
  const { ground } = useColours();
  const navigation = useNavigation();
  const [searchText, setSearchText] = useState('');
  const { tradeAPI, defaultSymbols, onChoose } = useRouteParams<SRMultiChooseCoinParams>();
  const { coins, chosen, isFull, toggle, setCoins } = useCoinSelection(defaultSymbols);
  if (!tradeAPI) return null;

  const confirm = () => {
    onChoose?.(coins);
    if (navigation.canGoBack()) navigation.goBack();
  };
  const list = {
    tradeAPI,
    searchText,
    symbolMap: chosen,
    disableWhileNotSelect: isFull,
    onChoose: toggle,
  };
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
          { key: 'spot', title: $st('trade_spot'), children: <SRMultiChooseCoinSpot {...list} /> },
          {
            key: 'index',
            title: $st('smart_rebalance_choose_coin_type_index'),
            children: (
              <SRMultiChooseCoinIndex
                tradeAPI={tradeAPI}
                symbolMap={chosen}
                symbolArray={coins}
                resetCoins={setCoins}
                submitCoins={onChoose}
              />
            ),
          },
          {
            key: 'leveraged',
            title: $st('leveraged_small'),
            children: <SRMultiChooseCoinLeverage {...list} />,
          },
        ]}
      />
      <ConfirmCoins count={coins.length} onPress={confirm} />
    </View>
  );
};

const styles = StyleSheet.create({ page: { flex: 1 } });
