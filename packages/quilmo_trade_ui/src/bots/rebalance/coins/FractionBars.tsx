/*
 * Draws a row for each coin with its icon, name, a bar and the percentage. The rows come back as a
 * plain array without a container, so the parent decides how they are stacked. All rows share one
 * name width, taken from the longest name, so that the bars start at the same place.
 */
import { type DecimalInput, formatPercent } from '@kestrelvane/trade_lib';
import { coloursOf, type ThemeData, useStyle } from '@kestrelvane/ui_base';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { Constants } from '../../../kit/text/Constants';
import { IconCoinMarket } from '../../../kit/text/IconCoinMarket';
import { PText } from '../../../kit/text/PText';

interface CoinFraction {
  base: string;
  name: string;
  isLeverage: boolean;
  /** The coin's part of the basket, as a fraction: 0.5 is 50 %. */
  percent: DecimalInput;
}

interface FractionBarsProps {
  coins: readonly CoinFraction[];
  /**
   * The estimated width of a character in the name column. Raise it along with a larger font in
   * `coinNameStyle`, or long names are cut off.
   */
  oneCharacterWidth?: number;
  coinIconSize?: number;
  coinNameStyle?: StyleProp<TextStyle>;
  percentDisplayStyle?: StyleProp<TextStyle>;
  /** Applies to the row of each coin, not to the whole list. */
  style?: StyleProp<ViewStyle>;
}

/** Formats a fraction in whole per cents, rounded down: 0.339 is "33%". */
export const wholePercent = (fraction: DecimalInput): string =>
  formatPercent(fraction, { decimals: 0 });

export const FractionBars = ({
  coins,
  oneCharacterWidth = 10,
  coinIconSize = 24,
  coinNameStyle,
  percentDisplayStyle,
  style,
}: FractionBarsProps) => {
  const styles = useStyle(createStyles);
  // The 0 keeps the result finite for an empty list, where `Math.max` would return -Infinity. With
  // "BTC" and "MATIC" the length is 5, so each name is 5 * 10 + 4 = 54 wide by default.
  const maxNameLength = Math.max(0, ...coins.map(({ name }) => name.length));
  // `base` is the React key, so a coin may appear only once in the list.
  return coins.map(({ base, name, isLeverage, percent }) => {
    // Serves as both the label and the width of the bar, so the two agree: 0.339 gives "33%" and a
    // bar over 33 % of the track.
    const percentText = wholePercent(percent);
    return (
      <View key={base} style={[styles.row, style]}>
        <IconCoinMarket target={base} size={coinIconSize} isLeverage={isLeverage} />
        <PText
          numberOfLines={1}
          style={[styles.name, { width: maxNameLength * oneCharacterWidth + 4 }, coinNameStyle]}
        >
          {name}
        </PText>
        <View style={styles.track}>
          <View style={[styles.bar, { width: percentText as `${number}%` }]} />
        </View>
        <PText style={[styles.percent, percentDisplayStyle]}>{percentText}</PText>
      </View>
    );
  });
};

/**
 * The fixed width of `percent` makes the tracks end at the same place, and the hidden overflow of
 * `track` clips a bar of more than 100 %.
 */
const createStyles = (theme: ThemeData) => {
  const { text, edge, brand } = coloursOf(theme);
  return StyleSheet.create({
    row: { flexDirection: 'row', alignItems: 'center', minHeight: 40 },
    name: { marginLeft: 8, fontSize: 14, color: text },
    track: {
      flex: 1,
      height: 8,
      marginHorizontal: 12,
      borderRadius: 14,
      overflow: 'hidden',
      backgroundColor: edge,
    },
    bar: { height: 8, borderRadius: 14, backgroundColor: brand },
    percent: {
      width: 44,
      fontSize: 14,
      fontWeight: Constants.bold,
      textAlign: 'right',
      color: text,
    },
  });
};
