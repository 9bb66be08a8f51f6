/*
 * Shows the selected pair and key as two buttons, each of which opens a page to choose another.
 * The pair picker gets the exchange and the market of the selection, and returns its result
 * through a callback. The new selection then comes back to this view through the store.
 */
import { useStr } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import { parseSymbolInfo } from '../markets/parseSymbolInfo';
import type { SymbolPickParams } from '../markets/symbolPick/SymbolPickParams';
import { AppRouterName, type TradeRouterName } from '../navigation/routeNames';
import { getStore } from '../store/dispatch';
import { useTradeSelectedInfo } from '../store/tradeSelectedSlice';
import { DropDownButton } from '../widgets/DropDownButton';
import { IconCoinMarket } from '../widgets/IconCoinMarket';
import { selectionNames } from './selectionNames';
import { selectPair } from './selectPair';

interface TradeSelectViewProps {
  /**
   * The page that shows this view. On the page for manual trading, the user can't select futures.
   */
  from: TradeRouterName;
}

export const TradeSelectView = ({ from }: TradeSelectViewProps) => {
  const str = useStr();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const selected = useTradeSelectedInfo();
  // Until something is selected there is nothing to show. This return has to stay below the hooks,
  // which must run in every render.
  if (!selected) return null;
  const { keyInfo, isFuture, symbol } = selected;
  const { exchange } = keyInfo;

  const pickSymbol = () => {
    // Read from the store on each press rather than with a hook: the view shows no favourites, so
    // it needn't re-render when they change.
    const { favoriteSymbols } = getStore().getState().favoriteSymbolList;
    // Both the exchange and the market must match. With spot selected on binance, a favourite
    // BTC.SWAP/USDT there doesn't count, and the picker opens on the tab of the quote coin.
    const hasFavorites = favoriteSymbols.some(
      (pair) => pair.exchange === exchange && parseSymbolInfo(pair).isFuture === isFuture,
    );
    // The tab of the pair picker that is open at first: the favourites or, if the user has none in
    // this market, the pairs of the selected quote coin.
    const initialPage = hasFavorites ? undefined : symbol.quote;
    const params: SymbolPickParams = {
      exchange,
      isFuture,
      initialPage,
      // `selected` is the selection at the time the picker was opened. `selectPair` needs it to
      // drop a pick if the user has changed to another key or market since.
      onResult: (picked) => selectPair(selected, picked),
    };
    navigation.navigate(AppRouterName.SymbolPick, params);
  };

  const { pair, key } = selectionNames(selected, str);
  return (
    <View style={styles.row}>
      <View style={styles.chip}>
        <DropDownButton
          title={pair}
          iconView={<IconCoinMarket target={symbol.baseDisplay} size={18} />}
          onPress={pickSymbol}
        />
      </View>
      <View style={styles.chip}>
        <DropDownButton
          title={key}
          iconView={<IconCoinMarket type="market" target={exchange} size={18} />}
          onPress={() => navigation.navigate(AppRouterName.ChooseExchange, { from })}
        />
      </View>
    </View>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 7 },
  chip: { flex: 1 },
});
