/*
 * Lists preset indices in a selectable order and opens a page for the one that is pressed. In one
 * mode that page shows the index as a whole and its button returns the item through `indexChosen`;
 * in the other, the user picks single coins, and the page gets the caller's selection and
 * callbacks. The sort type is state of this component: the sort sheet sets it, and the hook that
 * supplies the indices receives it.
 */
import type { ExchangeSymbol, TradeAPIImpl } from '@kestrelvane/trade_lib';
import { useColours, useStr } from '@kestrelvane/ui_base';
import {
  type NavigationProp,
  type ParamListBase,
  StackActions,
  useNavigation,
} from '@react-navigation/native';
import { useState } from 'react';
import { FlatList, Image, Pressable, StyleSheet, View } from 'react-native';
import { LoadingView } from '../../../kit/feedback/LoadingView';
import { StackBottomSheetType, useAppSheet } from '../../../kit/sheets/StackBottomSheetContext';
import { PText } from '../../../kit/text/PText';
import { UiUtils } from '../../../kit/text/UiUtils';
import arrowDown from '../../../resource/images/icon/arrow_down.png';
import { SRMIndexFilterType } from '../../types/tradeEnums';
import { type SRIndexItem, useSRMultiAdviceGroupIndexs } from '../coins/presetIndices';
import type { ImmutableIndexParams } from './SRMultiChooseCoinImmutable';
import { SRMultiChooseCoinIndexCellItem } from './SRMultiChooseCoinIndexCellItem';
import { SRMultiChooseFilter, sortTitles } from './SRMultiChooseFilter';
import type { PickCoinsParams } from './SRMutilChoosePickCoinsPage';
import type { CoinMap } from './useCoinSelection';

export interface SRMultiChooseCoinIndexProps {
  /**
   * Whether the user chooses a whole index, which `indexChosen` receives. Otherwise they select single
   * coins of an index, which needs all properties below `indexChosen`.
   */
  onlyIndexSelection?: boolean;
  indexChosen?: (item: SRIndexItem) => void;
  tradeAPI?: TradeAPIImpl;
  resetCoins?: (symbols: readonly ExchangeSymbol[]) => void;
  /**
   * Passed on to the picking page as it is. Unlike the four other properties for that page, it
   * isn't required by `pickCoins`.
   */
  submitCoins?: (symbols: readonly ExchangeSymbol[]) => void;
  symbolMap?: CoinMap;
  symbolArray?: readonly ExchangeSymbol[];
}

/** The list of the preset indices: baskets that the operator recommends. */
export const SRMultiChooseCoinIndex = ({
  onlyIndexSelection = false,
  indexChosen,
  tradeAPI,
  resetCoins,
  submitCoins,
  symbolMap,
  symbolArray,
}: SRMultiChooseCoinIndexProps) => {
  const $st = useStr();
  const { text, textSoft } = useColours();
  const sheet = useAppSheet();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const [sortType, setSortType] = useState<SRMIndexFilterType>(SRMIndexFilterType.trending);
  // Only the first section is used; any others are ignored.
  const [[section], errorText] = useSRMultiAdviceGroupIndexs(sortType);
  // Without a section, the error text tells a failure from loading. Once there is a section, the
  // list is shown whether or not an error text exists.
  if (!section) {
    return errorText ? (
      <PText style={[styles.error, { color: textSoft }]}>{errorText}</PText>
    ) : (
      <LoadingView />
    );
  }

  // The page receives just the three fields that it shows. The whole item stays in the closure
  // below, because the page calls its `indexChosen` without arguments.
  const openIndex = (item: SRIndexItem) => {
    const params: ImmutableIndexParams = {
      title: item.title,
      description: item.description,
      portfolio: item.portfolio,
      // Popping two screens relies on this list being on a screen of its own, directly below the
      // page of the index.
      indexChosen: () => {
        // Returns to the form: closes the page of the index and the list of indices.
        navigation.dispatch(StackActions.pop(2));
        indexChosen?.(item);
      },
    };
    navigation.navigate('SRMultiChooseCoinImmutablePage', params);
  };
  const pickCoins = (item: SRIndexItem) => {
    // These properties are optional, so a press does nothing when one of them is missing. An empty
    // map or array is still truthy and passes, so the picking page also opens when no coin has
    // been chosen yet.
    if (!tradeAPI || !resetCoins || !symbolMap || !symbolArray) return;
    const params: PickCoinsParams = {
      tradeAPI,
      onConfigure: resetCoins,
      submitCoins,
      defaultSymbolMap: symbolMap,
      defaultSymbolArray: symbolArray,
      items: item,
    };
    navigation.navigate('SRMutilChoosePickCoinsPage', params);
  };
  // The sheet starts from the sort type in force at the press. It gets the state setter itself, so
  // a new choice renders this list again, with another label and the new sort type for the hook.
  const openSortSheet = () =>
    sheet.present(
      StackBottomSheetType.custom,
      <SRMultiChooseFilter defaultType={sortType} changeFilterType={setSortType} />,
      [UiUtils.autoHeight(420)],
    );

  // The button's label follows `sortType` through `sortTitles`. List keys must be strings, hence
  // the conversion of `index_id`, which has to be unique within the section. The mode is checked
  // at the press, so both modes share the same cards.
  return (
    <View style={styles.page}>
      <Pressable role="button" onPress={openSortSheet} style={styles.openSortSheet}>
        <PText style={[styles.sortText, { color: text }]}>{$st(sortTitles[sortType])}</PText>
        <Image source={arrowDown} style={[styles.arrow, { tintColor: textSoft }]} />
      </Pressable>
      <FlatList
        data={section.data}
        keyExtractor={({ index_id }) => String(index_id)}
        renderItem={({ item }) => (
          <SRMultiChooseCoinIndexCellItem
            item={item}
            onItemPress={() => (onlyIndexSelection ? openIndex(item) : pickCoins(item))}
          />
        )}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  page: { flex: 1 },
  error: { margin: 40, fontSize: 14, lineHeight: 20, textAlign: 'center' },
  openSortSheet: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    height: 44,
    paddingHorizontal: 15,
  },
  sortText: { fontSize: 13 },
  arrow: { width: 10, height: 5, marginLeft: 5 },
});
