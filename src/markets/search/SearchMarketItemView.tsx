/*
 * Draws one row of the market search: icon, pair and exchange on the left, a star on the right.
 * `parseSymbolInfo` turns the raw market into the names to show, while both callbacks get the
 * unchanged `item`. The row keeps no state of its own: the parent passes `isFavorite` and has to
 * change it after a tap on the star.
 */
import { DecidingPressable } from '@kestrelvane/quilmo_trade_ui';
import { coloursOf, Text, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { memo } from 'react';
import { Image, type NativeMarket, Pressable, StyleSheet, View } from 'react-native';
import { Constants } from '../../device/Constants';
import starIcon from '../../images/icon/ic_star.png';
import { IconCoinMarket } from '../../widgets/IconCoinMarket';
import { parseSymbolInfo } from '../parseSymbolInfo';

/**
 * `memo` compares these props by identity, so the parent should pass stable callbacks and items; a
 * new function in each render would draw each row again.
 */
interface SearchMarketItemViewProps {
  item: NativeMarket;
  isFavorite: boolean;
  onPress: (item: NativeMarket) => void;
  /**
   * `isFavorite` is the state before the tap: true means that the user wants to remove the market.
   */
  onPressFavorite: (item: NativeMarket, isFavorite: boolean) => void;
}

/**
 * The style below gives each row exactly this height, so a list can compute positions without
 * measuring: row 10, counted from 0, starts at 500 if nothing stands between the rows.
 */
export const SEARCH_ROW_HEIGHT = 50;

/** A search result. A tap selects the market, a tap on the star makes it a favourite. */
export const SearchMarketItemView = memo(
  ({ item, isFavorite, onPress, onPressFavorite }: SearchMarketItemViewProps) => {
    const str = useStr();
    const styles = useStyle(createStyles);
    const { baseIcon, baseDisplay, quote, exchangeDisplay } = parseSymbolInfo(item);
    // The star stands beside the pressable area, not inside it, so a tap on it doesn't also select
    // the market. The base has `flex: 1` and a single line, so a long name is cut off before it
    // can push the exchange out of the row.
    return (
      <View style={styles.row}>
        <Pressable style={styles.choice} role="button" onPress={() => onPress(item)}>
          <IconCoinMarket target={baseIcon} size="small" extra={item.fullName} />
          <Text style={styles.base} numberOfLines={1}>
            {baseDisplay}
            <Text style={styles.quote}>/{quote}</Text>
          </Text>
          <Text style={styles.exchange} numberOfLines={1}>
            {exchangeDisplay}
          </Text>
        </Pressable>
        <DecidingPressable
          style={styles.star}
          role="checkbox"
          aria-label={str('market_page_type_picks')}
          aria-checked={isFavorite}
          onPress={() => onPressFavorite(item, isFavorite)}
        >
          <Star isFavorite={isFavorite} />
        </DecidingPressable>
      </View>
    );
  },
);

/**
 * The star of a search result. Memoized by itself, because a row is reused for other markets, and
 * its star rarely changes then.
 */
const Star = memo(({ isFavorite }: { isFavorite: boolean }) => {
  const styles = useStyle(createStyles);
  // Takes the colours from the style sheet, so the star follows the theme: `gold` exists just for
  // this, and `quote` lends its faint colour to an empty star.
  const tintColor = isFavorite ? styles.gold.color : styles.quote.color;
  return <Image source={starIcon} style={styles.starIcon} tintColor={tintColor} />;
});

const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    row: { height: SEARCH_ROW_HEIGHT, flexDirection: 'row' },
    choice: { flex: 1, flexDirection: 'row', alignItems: 'center', paddingLeft: 15 },
    base: {
      flex: 1,
      marginLeft: 8,
      fontSize: 15,
      fontWeight: Constants.bold,
      color: colours.text,
    },
    quote: { fontSize: 11, fontWeight: 'normal', color: colours.textFaint },
    exchange: { fontSize: 13, color: colours.textSoft },
    star: { width: 50, alignItems: 'center', justifyContent: 'center' },
    starIcon: { width: 16, height: 16 },
    gold: { color: colours.star },
  });
};
