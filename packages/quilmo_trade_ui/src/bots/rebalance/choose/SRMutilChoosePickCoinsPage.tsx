/*
 * Resolves the coins of a preset index to their USDT pairs and lets the user tick them on top of
 * the coins chosen earlier. The selection lives in `useCoinSelection`; an effect mirrors it to the
 * previous page, and the rows and the confirm button read from it. Confirming hands over the final
 * coins and leaves the page together with the one below it.
 */
import type { ExchangeSymbol, TradeAPIImpl } from '@kestrelvane/trade_lib';
import { useColours, useStr } from '@kestrelvane/ui_base';
import { StackActions, useNavigation } from '@react-navigation/native';
import { useEffect, useMemo } from 'react';
import { FlatList, Image, StyleSheet, View } from 'react-native';
import { TouchableOpacity } from '../../../kit/buttons/TouchableOpacity';
import { toast } from '../../../kit/feedback/toast';
import { NavigationHeader } from '../../../kit/headers/NavigationHeader';
import { useRouteParams } from '../../../kit/host/useRouteParams';
import { PText } from '../../../kit/text/PText';
import fullSelected from '../../../resource/images/full_selected.png';
import type { SRIndexItem } from '../coins/presetIndices';
import { ConfirmCoins } from './ConfirmCoins';
import { SRChooseNoValueView } from './SRChooseNoValueView';
import { SRMultiChooseCoinItem } from './SRMultiChooseCoinItem';
import { type CoinMap, MAX_COINS, useCoinSelection } from './useCoinSelection';

export interface PickCoinsParams {
  tradeAPI: TradeAPIImpl;
  /** Called after each change, so that the previous page shows the same selection. */
  onConfigure: (symbols: readonly ExchangeSymbol[]) => void;
  submitCoins?: (symbols: readonly ExchangeSymbol[]) => void;
  /**
   * The coins of `defaultSymbolArray`, keyed by `base`. Both must describe the same selection:
   * `chooseAll` takes the coins from the array, but uses this map to skip those that are already
   * there.
   */
  defaultSymbolMap: CoinMap;
  defaultSymbolArray: readonly ExchangeSymbol[];
  items: Pick<SRIndexItem, 'description' | 'portfolio'>;
}

/** The page on which the user adds coins of a preset index to a basket. */
export const SRMutilChoosePickCoinsPage = () => {
  const $st = useStr();
  const { ground, text, textSoft } = useColours();
  const navigation = useNavigation();
  const params = useRouteParams<PickCoinsParams>();
  const { tradeAPI, onConfigure, submitCoins, defaultSymbolMap, items } = params;
  const { defaultSymbolArray: previousCoins = [] } = params;
  // `previousCoins` only sets the initial state, so the fresh empty array that the default creates
  // on each render does no harm.
  const { coins, chosen, isFull, toggle, setCoins } = useCoinSelection(previousCoins);
  // Also runs after the first render, and then reports the initial coins.
  useEffect(() => onConfigure?.(coins), [onConfigure, coins]);
  // Coins without a USDT pair on this exchange drop out here, so the list can be shorter than the
  // portfolio.
  const indexCoins = useMemo(
    () =>
      (items?.portfolio ?? [])
        .map(({ base }) => tradeAPI?.getSymbol(base, 'USDT'))
        .filter((symbol) => symbol !== undefined),
    [items, tradeAPI],
  );
  // Must stay below the hooks: React needs the same hooks in the same order on each render,
  // whether or not there are coins.
  if (indexCoins.length === 0) return <SRChooseNoValueView />;

  // Starts again from the earlier coins instead of the current ticks, so an earlier coin that the
  // user has unticked comes back. With 4 earlier coins, 6 new ones make 10 and fit; 7 make 11,
  // which shows the message and leaves the selection as it was.
  const chooseAll = () => {
    const all = [
      ...previousCoins,
      ...indexCoins.filter(({ base }) => !defaultSymbolMap?.has(base)),
    ];
    // `setCoins` doesn't check the maximum, unlike `toggle`, so the check has to happen here.
    if (all.length > MAX_COINS) {
      toast($st('sr_multi_choose_full_list_is_too_much', { max: MAX_COINS }));
    } else setCoins(all);
  };
  const confirm = () => {
    submitCoins?.(coins);
    // Closes this page and the page below it, which lists all coins.
    navigation.dispatch(StackActions.pop(2));
  };
  return (
    <View style={[styles.page, { backgroundColor: ground }]}>
      <NavigationHeader
        title={$st('sr_multi_choose_pick_coins')}
        rightComponent={
          <TouchableOpacity aria-label={$st('trade_all')} onPress={chooseAll} hitSlop={12}>
            <Image source={fullSelected} style={[styles.all, { tintColor: text }]} />
          </TouchableOpacity>
        }
      />
      <FlatList
        data={indexCoins}
        keyExtractor={({ symbol }) => symbol}
        ListHeaderComponent={
          <PText style={[styles.description, { color: textSoft }]}>{items?.description}</PText>
        }
        renderItem={({ item }) => (
          <SRMultiChooseCoinItem
            symbol={item}
            onPress={toggle}
            isSelect={chosen.has(item.base)}
            disableWhileNotSelect={isFull}
          />
        )}
      />
      <ConfirmCoins count={coins.length} onPress={confirm} />
    </View>
  );
};

const styles = StyleSheet.create({
  page: { flex: 1 },
  all: { width: 20, height: 20 },
  description: { marginHorizontal: 15, marginVertical: 12, fontSize: 13, lineHeight: 19 },
});
