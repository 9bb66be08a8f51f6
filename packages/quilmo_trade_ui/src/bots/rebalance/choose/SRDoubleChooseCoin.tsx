import type { ExchangeSymbol, TradeAPIImpl } from '@kestrelvane/trade_lib';
import { useStr } from '@kestrelvane/ui_base';
import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { useRouteParams } from '../../../kit/host/useRouteParams';
import { SRDoubleChooseCoinLeverage, SRDoubleChooseCoinSpot } from './CoinLists';
import { CoinSearchPage } from './CoinSearchPage';

interface SRDoubleChooseCoinParams {
  tradeAPI: TradeAPIImpl;
  /** Coins that the user has chosen already. The page doesn't offer them. */
  except: readonly ExchangeSymbol[];
  /**
   * What the coin is chosen for: a chart that combines two coins, or, when undefined, a rebalancing
   * bot. The hint below the leveraged tokens differs.
   */
  type: 'combine_kline';
  onChoose: (symbol: ExchangeSymbol) => void;
}

/**
 * The page on which the user chooses one of the two coins of a rebalancing bot, or of a chart that
 * combines two coins.
 */
export const SRDoubleChooseCoin = () => {
  const $st = useStr();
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
    <CoinSearchPage
      onSearch={setSearchText}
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
  );
};
