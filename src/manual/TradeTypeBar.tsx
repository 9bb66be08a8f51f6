/*
 * Draws the bar above the order form, from which the user picks a side or leaves for the order
 * history. The bar holds no choice of its own: the parent passes the selected side and a setter,
 * and both go on unchanged to each tab. A press reports the tab's side to the parent, whose next
 * render moves the highlight.
 */
import { coloursOf, Text, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { memo } from 'react';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import { Constants } from '../device/Constants';
import clockIcon from '../images/icon/ic_clock.png';
import { AppRouterName } from '../navigation/routeNames';
import { useAccountInfo } from '../store/accountSlice';

/**
 * The constant and the type share a name, so one import serves for values and for annotations. The
 * type is derived from the constant and comes out as 'buy' | 'sell'; a new entry in the constant
 * widens it without another edit.
 */
export const ManualTradeType = { buy: 'buy', sell: 'sell' } as const;
export type ManualTradeType = (typeof ManualTradeType)[keyof typeof ManualTradeType];

interface TradeTypeBarProps {
  selectedType: ManualTradeType;
  /**
   * Must keep its identity between renders, as a state setter does. A function created inline by
   * the parent would differ each time, and the memoized bar would render again with every price.
   */
  setTradeType: (tradeType: ManualTradeType) => void;
}

interface TradeTypeItemViewProps extends TradeTypeBarProps {
  tradeType: ManualTradeType;
}

const TradeTypeItemView = ({ selectedType, tradeType, setTradeType }: TradeTypeItemViewProps) => {
  const str = useStr();
  const styles = useStyle(createStyles);
  const isBuy = tradeType === ManualTradeType.buy;
  // With selectedType 'buy', the buy tab gets the bold name, the rise colour and a coloured mark,
  // while the sell tab keeps the soft text. The mark is rendered in both, but has no colour until
  // its tab is chosen.
  const isChosen = tradeType === selectedType;
  return (
    <Pressable
      role="tab"
      aria-selected={isChosen}
      style={styles.item}
      onPress={() => setTradeType(tradeType)}
    >
      <Text style={[styles.name, isChosen && [styles.chosen, isBuy ? styles.rise : styles.fall]]}>
        {str(isBuy ? 'trade_buy' : 'trade_sell')}
      </Text>
      <View style={[styles.mark, isChosen && (isBuy ? styles.riseMark : styles.fallMark)]} />
    </Pressable>
  );
};

/**
 * The tabs "buy" and "sell", and a button that opens the order history. Memoized, because the form
 * around it renders again for each price.
 */
export const TradeTypeBar = memo((choice: TradeTypeBarProps) => {
  const str = useStr();
  const styles = useStyle(createStyles);
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  // Without a user id the history button is left out, and the tabs stay where they are.
  const { userId } = useAccountInfo();
  return (
    <View style={styles.bar}>
      <View role="tablist" style={styles.items}>
        <TradeTypeItemView {...choice} tradeType={ManualTradeType.buy} />
        <TradeTypeItemView {...choice} tradeType={ManualTradeType.sell} />
      </View>
      {userId ? (
        <Pressable
          role="button"
          style={styles.history}
          onPress={() => navigation.navigate(AppRouterName.HistoryOrder, { position: 1 })}
        >
          <Image source={clockIcon} style={styles.clock} />
          <Text style={styles.historyText}>{str('trade_bot_grid_history')}</Text>
        </Pressable>
      ) : null}
    </View>
  );
});

const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    bar: { height: 44, marginBottom: 10, flexDirection: 'row', justifyContent: 'space-between' },
    items: { flexDirection: 'row', gap: 24 },
    item: { minWidth: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
    name: { fontSize: 16, lineHeight: 22, color: colours.textSoft },
    chosen: { fontWeight: Constants.bold_600 },
    rise: { color: colours.rise },
    fall: { color: colours.fall },
    mark: { position: 'absolute', bottom: 3, width: 26, height: 2, borderRadius: 1 },
    riseMark: { backgroundColor: colours.rise },
    fallMark: { backgroundColor: colours.fall },
    history: { height: 44, flexDirection: 'row', alignItems: 'center', paddingLeft: 16 },
    clock: { width: 14, height: 14, marginRight: 4, tintColor: colours.textSoft },
    historyText: { fontSize: 12, color: colours.textSoft },
  });
};
