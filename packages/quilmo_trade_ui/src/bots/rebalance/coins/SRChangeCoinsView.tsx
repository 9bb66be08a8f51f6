/*
 * Edits the coins of a basket and their percentages, and shows whether these add up to 100 %. It
 * holds no copy of the basket: each change builds a new array for `onCoinsChanged`, and the parent
 * has to pass that back as `coins` before it shows. New coins come from the coin chooser, to which
 * this view navigates with a callback.
 */
import type { ExchangeSymbol, TradeAPIImpl } from '@kestrelvane/trade_lib';
import type { SRCoinEntry } from '@kestrelvane/trade_processors';
import { coloursOf, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { Image, StyleSheet, View } from 'react-native';
import { TouchableOpacity } from '../../../kit/buttons/TouchableOpacity';
import { Constants } from '../../../kit/text/Constants';
import { PText } from '../../../kit/text/PText';
import plus from '../../../resource/images/ic_add.png';
import { splitEvenly, sumOfFractions } from './coinFractions';
import { wholePercent } from './FractionBars';
import { SRPositionEditorCell } from './SRPositionEditorCell';

interface SRChangeCoinsViewProps {
  coins: readonly SRCoinEntry[];
  /**
   * Without it the limit is 0, so the note about a full basket takes the place of the add button.
   */
  maxCount?: number;
  tradeAPI: TradeAPIImpl;
  onCoinsChanged: (coins: SRCoinEntry[]) => void;
}

export const SRChangeCoinsView = ({
  coins,
  maxCount = 0,
  tradeAPI,
  onCoinsChanged,
}: SRChangeCoinsViewProps) => {
  const $st = useStr();
  const styles = useStyle(createStyles);
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  // Recomputed on each render from the parent's coins, so the sum below follows each change in a
  // cell.
  const total = sumOfFractions(coins);
  // Compares the exact sum, not the rounded text: 0.999 isn't whole and shows as 99%.
  const isWhole = total.equals(1);

  // Opened by the add button and also by a press on the name of a coin, so the user can still
  // exchange coins when the basket is full.
  const pickCoins = () =>
    navigation.navigate('SRMultiChooseCoin', {
      tradeAPI,
      defaultSymbols: coins.map(({ symbol }) => symbol),
      // Replaces the whole basket and discards percentages that the user has set: three coins come
      // back as 0.33, 0.33 and 0.34, whatever they had before.
      onChoose: (symbols: readonly ExchangeSymbol[]) => onCoinsChanged(splitEvenly(symbols)),
    });

  // The cells are matched to their entries by object identity, so a change replaces exactly the
  // entry that was rendered. Deleting a coin leaves the other percentages alone: without the last
  // of 0.33, 0.33 and 0.34, the sum is 66% and appears in the warning colour until the user
  // corrects it.
  return (
    <View style={styles.list}>
      {coins.length < maxCount ? (
        <TouchableOpacity onPress={pickCoins} style={styles.add}>
          <Image source={plus} style={styles.plus} />
          <PText style={styles.addText}>{$st('add_a_new_coin')}</PText>
        </TouchableOpacity>
      ) : (
        <PText style={styles.note}>
          {$st('sr_coins_choose_is_already_full', { max: maxCount })}
        </PText>
      )}
      {coins.map((coin) => (
        <SRPositionEditorCell
          key={coin.symbol?.base ?? coin.index}
          coin={coin}
          onAddCoinsPress={pickCoins}
          onDeleteCoin={() => onCoinsChanged(coins.filter((each) => each !== coin))}
          onPercentChanged={(changed) =>
            onCoinsChanged(coins.map((each) => (each === coin ? changed : each)))
          }
        />
      ))}
      {coins.length > 0 && (
        <PText style={styles.note}>
          {$st('sr_cur_sum_proportion')}
          <PText style={isWhole ? styles.total : styles.wrong}>
            {isWhole ? '100%' : `${wholePercent(total)} (${$st('should_small')}=100%)`}
          </PText>
        </PText>
      )}
    </View>
  );
};

/**
 * `total` and `wrong` differ only in colour, so the sum keeps its weight when it stops being 100
 * %.
 */
const createStyles = (theme: ThemeData) => {
  const { text, textSoft, edge, brand, warning } = coloursOf(theme);
  return StyleSheet.create({
    list: { gap: 10 },
    add: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      height: 44,
      paddingHorizontal: 12,
      borderWidth: 1,
      borderStyle: 'dashed',
      borderColor: edge,
      borderRadius: 12,
    },
    plus: { width: 14, height: 14, tintColor: brand },
    addText: { marginLeft: 8, fontSize: 13, fontWeight: Constants.bold, color: brand },
    note: { fontSize: 12, lineHeight: 18, color: textSoft },
    total: { fontWeight: Constants.bold, color: text },
    wrong: { fontWeight: Constants.bold, color: warning },
  });
};
