/*
 * Creates a bot from a recommended basket. Until the user has chosen one, the form is no more than
 * a button to the selection screen. The choice is kept in two places: the preset item supplies the
 * title, picture and id, and the basket holds its coins for the calculation. One callback sets
 * both, so they describe the same index. On create, the request built from the basket gets the id
 * of the index and goes to `onCreateOrder`.
 */
import { type ExchangeSymbol, SmartRebalanceSubType } from '@kestrelvane/trade_lib';
import { SmartRebalanceProcessor } from '@kestrelvane/trade_processors';
import { coloursOf } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { TouchableOpacity } from '../../../kit/buttons/TouchableOpacity';
import { TradeButton } from '../../../kit/buttons/TradeButton';
import { FormScrollView } from '../../../kit/inputs/FormScrollView';
import { Constants } from '../../../kit/text/Constants';
import { PText } from '../../../kit/text/PText';
import { buildRequestOrToast } from '../../create/buildRequestOrToast';
import { botTypesIcon } from '../../types/tradeEnums';
import { publisherPicture } from '../choose/SRMultiChooseCoinIndexCellItem';
import { EntryBars } from '../coins/EntryBars';
import type { SRIndexItem } from '../coins/presetIndices';
import { SRChooseCoinTools, USDTSymbol } from '../coins/SRChooseCoinTools';
import type { BasketFormProps } from './BasketFormProps';
import { BasketInvestment } from './BasketInvestment';
import { EVERY_FIVE_MINUTES, useBasket } from './useBasket';

/** Creates a pair for a coin that has no USDT pair, so that the form can show the coin's name. */
const placeholderPair = (base: string): ExchangeSymbol => ({
  ...USDTSymbol,
  symbol: `${base}/USDT`,
  base,
  baseDisplay: base,
});

/**
 * The creation form for a preset index, which is a basket of coins that the operator recommends.
 * Such a bot never rebalances by itself.
 */
export const SRMultiIndexTrading = ({ onCreateOrder, ...form }: BasketFormProps) => {
  const { themeData, $st, tradeAPI, balance } = form;
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const [presetIndex, setPresetIndex] = useState<SRIndexItem>();
  // Overrides the switch alone. Mode and parameter keep the values of the constant, so the rule is
  // complete although it is off.
  const basket = useBasket(SmartRebalanceSubType.multi_coins, balance.usdtAvailable, {
    ...EVERY_FIVE_MINUTES,
    isOn: false,
  });
  const { params, setCoins, clearInvestment } = basket;
  const { validCoins, emptyErrors, investState } = params;

  // Serves both the button of the empty form and the link that changes the index later.
  const chooseIndex = () =>
    navigation.navigate('SRMultiChooseCoinIndexPage', {
      onlyIndexSelection: true,
      indexChosen: (item: SRIndexItem) => {
        setPresetIndex(item);
        // Replaces the coins of an index chosen earlier. The position in the portfolio becomes the
        // `index`, and the fractions are taken over unchanged: BTC 0.6 and ETH 0.4 become entries
        // 0 and 1. The placeholder steps in where the exchange has no pair, so such a coin still
        // has a symbol with a name to show.
        setCoins(
          item.portfolio.map(({ base, percent }, index) => ({
            index,
            symbol: SRChooseCoinTools.getSymbol(base, tradeAPI) ?? placeholderPair(base),
            percent,
          })),
        );
      },
    });
  const create = () => {
    const request = buildRequestOrToast(
      emptyErrors,
      () => {
        // The create button is not rendered without an index, but TypeScript can't know that. The
        // check lets the code below read `index_id`.
        if (!presetIndex) throw 'index not found';
        const basketRequest = SmartRebalanceProcessor.getCreateOrderRequest(params, $st);
        // The coins and fractions alone don't tell which index they come from, so the id is added
        // to the ordinary basket request.
        return { ...basketRequest, index_id: presetIndex.index_id };
      },
      $st,
    );
    if (!request) return;
    onCreateOrder({ smartRebalance: request }, validCoins).subscribe({
      next: clearInvestment,
      // RxJS reports an error without a handler as uncaught, so this empty one has to stay. After
      // a failure `next` doesn't run, and the investment is kept for another try.
      error: () => {},
    });
  };

  const { text, brand, field, line } = coloursOf(themeData);
  // The second condition covers an index that leaves no valid coins. The user then gets the button
  // to choose another one instead of an empty card.
  if (!presetIndex || validCoins.length === 0) {
    return (
      <View style={styles.empty}>
        <Image source={botTypesIcon.multi_coins} style={styles.emptyPicture} />
        <TradeButton
          text={$st('sr_choose_an_index')}
          onPress={chooseIndex}
          style={styles.chooseButton}
        />
      </View>
    );
  }
  return (
    <FormScrollView keyboardDismissMode="on-drag" contentContainerStyle={styles.form}>
      <View style={[styles.card, { backgroundColor: field }]}>
        <View style={[styles.header, { borderBottomColor: line }]}>
          <Image source={publisherPicture(presetIndex)} style={styles.publisher} />
          <PText numberOfLines={1} style={[styles.title, { color: text }]}>
            {presetIndex.title}
          </PText>
          <TouchableOpacity onPress={chooseIndex} hitSlop={12}>
            <PText style={[styles.change, { color: brand }]}>{$st('sr_index_change')}</PText>
          </TouchableOpacity>
        </View>
        <EntryBars coins={validCoins} />
      </View>
      <BasketInvestment basket={basket} />
      <TradeButton
        text={$st('trade_create')}
        isError={investState.state !== 'normal' || emptyErrors.length > 0}
        onPress={create}
      />
    </FormScrollView>
  );
};

/**
 * The publisher's picture is a circle because its radius of 12 is half its size of 24.
 */
const styles = StyleSheet.create({
  empty: { alignItems: 'center', paddingTop: 60, gap: 30 },
  emptyPicture: { width: 64, height: 64 },
  chooseButton: { minWidth: 200 },
  form: { padding: 15, paddingBottom: Constants.bottomOffset, gap: 18 },
  card: { paddingHorizontal: 14, paddingBottom: 8, borderRadius: 12 },
  header: { flexDirection: 'row', alignItems: 'center', height: 46, borderBottomWidth: 1 },
  publisher: { width: 24, height: 24, borderRadius: 12 },
  title: { flex: 1, marginHorizontal: 8, fontSize: 14, fontWeight: Constants.bold },
  change: { fontSize: 13 },
});
