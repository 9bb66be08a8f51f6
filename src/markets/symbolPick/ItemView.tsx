/*
 * Draws one row of the pair picker: name, optional tag, price, change and star. The price and the
 * change come from `ticker`, and both show a dash until it exists. Prices can change often while
 * many rows are mounted, so `looksTheSame` decides whether new props are worth a render. A tap on
 * the name or the figures hands the whole symbol to `onPress`, while the star updates the
 * favourites directly and shows the new state when `isFavorite` changes.
 */
import { DecidingPressable } from '@kestrelvane/quilmo_trade_ui';
import {
  type ExchangeSymbol,
  formatPercent,
  NumberCommonUtils,
  type Ticker,
} from '@kestrelvane/trade_lib';
import { coloursOf, Text, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { memo } from 'react';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import { Constants } from '../../device/Constants';
import starIcon from '../../images/icon/ic_star.png';
import { isPageEnlarged } from '../../widgets/isPageEnlarged';
import { usePriceNotice } from '../live/usePriceNotice';
import { updateFavoriteSymbol } from '../updateFavoriteSymbol';
import { CHANGE_WIDTH, ROW_PADDING, STAR_WIDTH } from './columns';

/**
 * Also sets the line height of the name, 45 - 1 = 44, so both change together.
 */
export const ROW_HEIGHT = 45;

interface ItemViewProps {
  exchange: string;
  symbol: ExchangeSymbol;
  isFavorite: boolean;
  /** Whether the row is visible. */
  focused: boolean;
  /** The pair's price data; absent until the first price arrives. */
  ticker?: Ticker;
  onPress: (symbol: ExchangeSymbol) => void;
  /** A short tag behind the pair's name, such as its maximum leverage. */
  extra?: string;
}

/**
 * Decimals of a price whose symbol has no precision, or a precision of 0.
 */
const DEFAULT_DECIMALS = 4;
const UNKNOWN = '-';
/** Whether a figure may have to shrink to fit. The others aren't measured, because that is slow. */
const mayBeTooLong = (figure: string) => isPageEnlarged || figure.length > 8;

/** Whether a row needs no new render. Hidden rows keep their last price. */
const looksTheSame = (last: ItemViewProps, next: ItemViewProps): boolean => {
  // A hidden row without a price still goes on to the comparison below, so that its first price
  // gets drawn. Once it has one, every change is skipped until the row is visible again; the
  // comparison then picks up what differs. `symbol` is compared by identity, so a new object for
  // the same pair causes a render.
  if (last.ticker && !next.focused) return true;
  return (
    last.focused === next.focused &&
    last.ticker?.latest === next.ticker?.latest &&
    last.isFavorite === next.isFavorite &&
    last.symbol === next.symbol &&
    last.exchange === next.exchange
  );
};

/** A pair with its price. A tap selects the pair, a tap on the star makes it a favourite. */
export const ItemView = memo(
  ({ exchange, symbol, isFavorite, ticker, onPress, extra }: ItemViewProps) => {
    const str = useStr();
    const styles = useStyle(createStyles);
    const { base, quote, baseDisplay } = symbol;
    // Above 8 decimals the price also gets the smaller font of `longPrice`.
    const decimals = symbol.precision || DEFAULT_DECIMALS;
    // While there is a notice about this price, the change counts as unknown: it shows a dash and
    // both figures turn faint, but the price itself stays.
    const changePercent = usePriceNotice([ticker]) ? undefined : ticker?.changePercent;
    // Zero counts as a rise: 0 and 1.2 take the rising colour, -0.5 the falling one. The fallback
    // to 0 never shows, because an undefined change takes the `unknown` style below.
    const liveColour = (changePercent ?? 0) < 0 ? styles.fall : styles.rise;
    const colour = changePercent === undefined ? styles.unknown : liveColour;
    const price = ticker ? NumberCommonUtils.toFix(ticker.latest, decimals) : UNKNOWN;
    const change =
      changePercent === undefined ? UNKNOWN : formatPercent(changePercent, { plus: true });

    // The star lies beside the pressable area of the pair, not inside it, so that a tap on it
    // doesn't select the pair as well.
    return (
      <View style={styles.row}>
        <Pressable style={styles.choice} role="button" onPress={() => onPress(symbol)}>
          <View style={styles.pair}>
            <Text style={styles.base} numberOfLines={1}>
              {baseDisplay}
              <Text style={styles.quote}>/{quote}</Text>
            </Text>
            {extra && <Text style={styles.extra}>{extra}</Text>}
          </View>
          <Text
            style={[styles.price, colour, decimals > 8 && styles.longPrice]}
            numberOfLines={1}
            adjustsFontSizeToFit={mayBeTooLong(price)}
          >
            {price}
          </Text>
          <Text
            style={[styles.change, colour]}
            numberOfLines={1}
            adjustsFontSizeToFit={mayBeTooLong(change)}
          >
            {change}
          </Text>
        </Pressable>
        <DecidingPressable
          style={styles.star}
          role="checkbox"
          aria-label={str('market_page_type_picks')}
          aria-checked={isFavorite}
          onPress={() => updateFavoriteSymbol({ exchange, base, quote }, !isFavorite, str)}
        >
          <Image
            source={starIcon}
            style={styles.starIcon}
            tintColor={isFavorite ? styles.gold.color : styles.quote.color}
          />
        </DecidingPressable>
      </View>
    );
  },
  looksTheSame,
);

const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  // The change column takes up `CHANGE_WIDTH` in total, 6 of it as margin, and the star
  // `STAR_WIDTH`; `ListHeader` uses the same constants, so its titles stay above their columns.
  // `gold` and `quote` also supply the tint of the star, which is why `gold` holds nothing but a
  // colour.
  return StyleSheet.create({
    row: {
      flexDirection: 'row',
      height: ROW_HEIGHT,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: theme.colorDivider2,
    },
    choice: { flex: 1, flexDirection: 'row', alignItems: 'baseline', paddingLeft: ROW_PADDING },
    pair: { flex: 1, flexDirection: 'row', alignItems: 'center' },
    base: {
      flexShrink: 1,
      fontSize: 15,
      // Centres the name in the row. Price and change align with the baseline of the name.
      lineHeight: ROW_HEIGHT - 1,
      fontWeight: Constants.bold,
      color: colours.text,
    },
    quote: { fontSize: 11, fontWeight: 'normal', color: colours.textFaint },
    extra: {
      marginLeft: 5,
      paddingHorizontal: 4,
      borderRadius: 3,
      overflow: 'hidden',
      fontSize: 10,
      lineHeight: 14,
      color: '#FFFFFF',
      backgroundColor: colours.textFaint,
    },
    price: { flex: 1, textAlign: 'right', fontSize: 16 },
    longPrice: { fontSize: 14 },
    change: { width: CHANGE_WIDTH - 6, marginLeft: 6, textAlign: 'right', fontSize: 14 },
    rise: { color: colours.rise },
    fall: { color: colours.fall },
    unknown: { color: colours.textFaint },
    star: { width: STAR_WIDTH, alignItems: 'center', justifyContent: 'center' },
    starIcon: { width: 16, height: 16 },
    gold: { color: colours.star },
  });
};
