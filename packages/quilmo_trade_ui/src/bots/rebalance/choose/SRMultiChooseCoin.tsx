/*
 * Lets the user choose several coins on three pages that share one selection. `useCoinSelection`
 * holds it, starting from the route's `defaultSymbols`; the two coin lists toggle single coins,
 * while the index page is handed `setCoins`. The search text is kept here too and reaches the spot
 * and leveraged lists, not the index page.
 */
import type { ExchangeSymbol, TradeAPIImpl } from '@kestrelvane/trade_lib';
import { useStr } from '@kestrelvane/ui_base';
import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { useRouteParams } from '../../../kit/host/useRouteParams';
import { SRMultiChooseCoinLeverage, SRMultiChooseCoinSpot } from './CoinLists';
import { CoinSearchPage } from './CoinSearchPage';
import { ConfirmCoins } from './ConfirmCoins';
import { SRMultiChooseCoinIndex } from './SRMultiChooseCoinIndex';
import { useCoinSelection } from './useCoinSelection';

interface SRMultiChooseCoinParams {
  tradeAPI: TradeAPIImpl;
  /** The coins that the user has chosen already, in the order of the choice. */
  defaultSymbols: readonly ExchangeSymbol[];
  onChoose: (symbols: readonly ExchangeSymbol[]) => void;
}

export const SRMultiChooseCoin = () => {
  const $st = useStr();
  const navigation = useNavigation();
  const [searchText, setSearchText] = useState('');
  const { tradeAPI, defaultSymbols, onChoose } = useRouteParams<SRMultiChooseCoinParams>();
  const { coins, chosen, isFull, toggle, setCoins } = useCoinSelection(defaultSymbols);
  // This return stands below all hooks, because React needs the same hooks to run in each render,
  // with or without a `tradeAPI`.
  if (!tradeAPI) return null;

  // Toggling changes only the local selection; the opener gets the coins here, before the page
  // closes. `canGoBack` skips the step back when there is no screen to return to.
  const confirm = () => {
    onChoose?.(coins);
    if (navigation.canGoBack()) navigation.goBack();
  };
  // Shared by the spot and leveraged lists, so a coin chosen in one counts towards the same limit
  // as those in the other.
  const list = {
    tradeAPI,
    searchText,
    symbolMap: chosen,
    disableWhileNotSelect: isFull,
    onChoose: toggle,
  };
  return (
    <CoinSearchPage
      onSearch={setSearchText}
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
    >
      <ConfirmCoins count={coins.length} onPress={confirm} />
    </CoinSearchPage>
  );
};
