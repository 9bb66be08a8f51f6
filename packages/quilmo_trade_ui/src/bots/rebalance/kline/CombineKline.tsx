/*
 * Lets the user fill two slots with coins and passes them on for a combined chart. Pressing a slot
 * opens the page for choosing a coin, whose callback writes the coin into that slot. The state
 * keeps the slots by position, because the first coin becomes the base and the second the quote.
 * Submitting works only when both are filled; until then a tip appears and the choice is kept.
 */
import type { ExchangeSymbol, TradeAPIImpl } from '@kestrelvane/trade_lib';
import { useColours, useStr } from '@kestrelvane/ui_base';
import type { NavigationProp, ParamListBase } from '@react-navigation/native';
import { useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { TouchableOpacity } from '../../../kit/buttons/TouchableOpacity';
import { TradeButton } from '../../../kit/buttons/TradeButton';
import { toast } from '../../../kit/feedback/toast';
import { openRoute } from '../../../kit/host/openRoute';
import { IconCoinMarket } from '../../../kit/text/IconCoinMarket';
import { PText } from '../../../kit/text/PText';
import arrowDown from '../../../resource/images/icon/arrow_down.png';
import { USDTSymbol } from '../coins/SRChooseCoinTools';
import { SingleSheetHeader } from './SingleSheetHeader';

interface CombineKlineProps {
  tradeAPI: TradeAPIImpl;
  /** The navigation of the screen below the sheet. */
  navigation: NavigationProp<ParamListBase>;
  /**
   * Called with exactly two symbols, in the order of the slots.
   */
  onSubmit: (symbols: readonly ExchangeSymbol[]) => void;
  onClose: () => void;
}

/**
 * The numbers are positions in `chosen`, and the length is the number of coins that `submit`
 * requires.
 */
const slots = [0, 1] as const;

/**
 * Written as a type guard, so that `filter` returns a list without undefined in its type.
 */
const isCoin = (symbol: ExchangeSymbol | undefined): symbol is ExchangeSymbol =>
  symbol !== undefined;

/** The sheet for choosing two coins for one chart: the price of the first coin in the second. */
export const CombineKline = ({ tradeAPI, navigation, onSubmit, onClose }: CombineKlineProps) => {
  const $st = useStr();
  const { edge, text, textFaint } = useColours();
  const [chosen, setChosen] = useState<readonly (ExchangeSymbol | undefined)[]>([]);
  // Empty slots are left out, so positions can shift: with only the second slot filled, its coin
  // is at 0 here. The order matches the slots again once both are filled.
  const coins = chosen.filter(isCoin);

  // Passes both chosen coins and USDT as exceptions, including the coin that this slot already
  // holds. The page opens on the navigation of the screen below the sheet.
  const choose = (slot: (typeof slots)[number]) =>
    openRoute(navigation, 'SRDoubleChooseCoin', {
      tradeAPI,
      except: [...coins, USDTSymbol],
      type: 'combine_kline',
      // Runs later, when the user has chosen on the other page, so it works from the state at that
      // moment. Mapping over `slots` fills gaps: choosing for slot 1 first turns an empty list
      // into undefined and the coin, and the coin doesn't slip into slot 0.
      onChoose: (symbol: ExchangeSymbol) =>
        setChosen((before) => slots.map((each) => (each === slot ? symbol : before[each]))),
    });
  // The count is enough as a check, because `coins` holds no empty entries and can't exceed the
  // two slots.
  const submit = () => {
    if (coins.length < slots.length) toast($st('combine_kline_choose_coin_tip'));
    else onSubmit(coins);
  };

  return (
    <View style={styles.sheet}>
      <SingleSheetHeader title={$st('combine_kline')} onClose={onClose} />
      {slots.map((slot) => {
        // Undefined for an empty slot, which then shows the faint placeholder and no icon.
        const coin = chosen[slot];
        return (
          <TouchableOpacity
            key={slot}
            onPress={() => choose(slot)}
            style={[styles.slot, { borderColor: edge }]}
            touchViewStyle={styles.wide}
          >
            <View style={styles.row}>
              {coin && (
                <IconCoinMarket target={coin.baseDisplay} isLeverage={coin.isLeverage} size={20} />
              )}
              <PText style={[styles.name, { color: coin ? text : textFaint }]}>
                {coin?.baseDisplay ?? $st('choose_coin_placeholder')}
              </PText>
              <Image source={arrowDown} style={[styles.arrow, { tintColor: text }]} />
            </View>
          </TouchableOpacity>
        );
      })}
      <TradeButton text={$st('generateKLine')} onPress={submit} />
    </View>
  );
};

const styles = StyleSheet.create({
  sheet: { gap: 16, paddingHorizontal: 24 },
  slot: {
    justifyContent: 'center',
    height: 48,
    paddingHorizontal: 14,
    borderWidth: 0.5,
    borderRadius: 12,
  },
  wide: { width: '100%' },
  row: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: { flex: 1, fontSize: 15 },
  arrow: { width: 10, height: 5 },
});
