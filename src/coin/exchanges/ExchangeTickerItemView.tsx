/*
 * Shows one market as a row: the exchange's icon, the pair with its volume, the price in two
 * units, and the change in 24 hours. Dollar amounts pass through the user's exchange rate, whereas
 * the price in the quote coin is shown unconverted. A tap hands the ids from the ticker, not the
 * displayed names, to the function that opens the market, and then scrolls the screen up.
 */
import { shieldTaps, useExchangeRate } from '@kestrelvane/quilmo_trade_ui';
import { formatPercent, SafeDecimal } from '@kestrelvane/trade_lib';
import { coloursOf, Text, type ThemeData, useStn, useStyle } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { memo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Constants } from '../../device/Constants';
import { openCoinMarketPage } from '../../markets/openCoinMarketPage';
import { parseSymbolInfo } from '../../markets/parseSymbolInfo';
import i18n from '../../messages/I18nWrapper';
import { AutoFitText } from '../../widgets/AutoFitText';
import { IconCoinMarket } from '../../widgets/IconCoinMarket';
import type { CoinTicker } from './CoinTicker';
import { CHANGE_WIDTH } from './ExchangeTickerHeader';

interface ExchangeTickerItemViewProps {
  ticker: CoinTicker;
  /**
   * Should keep its identity between renders of the parent. A new function each time would defeat
   * `memo` and render every row again.
   */
  scrollToTop: () => void;
}

/**
 * A fixed height, which includes the hairline below the row.
 */
export const EXCHANGE_ROW_HEIGHT = 65;

/** A market of the coin. A tap switches the whole coin screen to this market. */
export const ExchangeTickerItemView = memo(
  ({ ticker, scrollToTop }: ExchangeTickerItemViewProps) => {
    const stn = useStn();
    const styles = useStyle(createStyles);
    const navigation = useNavigation<NavigationProp<ParamListBase>>();
    const { exchangeRate } = useExchangeRate();
    const { market, base, quote, full_name, price, fiat, change_percent, volume_to } = ticker;
    // For display only. The icon and the navigation below still need the raw `market` and `base`.
    const { baseName, exchangeDisplay } = parseSymbolInfo({ exchange: market, base, quote });
    // The socket's messages are checked only for their text fields, so a number may be missing and
    // then counts as 0. With a rate of 0.9, 50 dollars become 45.
    const inCurrency = (dollars: number) => SafeDecimal.mul(dollars || 0, exchangeRate);

    const open = async () => {
      // Ignores quick further taps: the screen scrolls under the user's finger, so a second tap
      // would press another element.
      shieldTaps();
      // Scrolls only once the market has been opened. If opening fails, the scroll position stays
      // as it was.
      await openCoinMarketPage(navigation, base, quote, market, full_name);
      scrollToTop();
    };

    return (
      <Pressable style={styles.row} role="button" onPress={open}>
        <IconCoinMarket type="market" target={market} size={28} />
        <View style={styles.pair}>
          <Text style={styles.strong} numberOfLines={1}>
            {`${baseName}/${quote}`}
          </Text>
          <AutoFitText style={styles.faint}>
            {`${exchangeDisplay} ${i18n.number2ShortString(inCurrency(volume_to))}`}
          </AutoFitText>
        </View>
        <View style={styles.price}>
          <Text style={styles.strong} numberOfLines={1}>
            {stn(inCurrency(fiat))}
          </Text>
          <Text style={styles.faint} numberOfLines={1}>
            {stn(price) + quote}
          </Text>
        </View>
        <AutoFitText style={[styles.change, change_percent < 0 && styles.fall]}>
          {formatPercent(change_percent || 0, { plus: true })}
        </AutoFitText>
      </Pressable>
    );
  },
);

/**
 * The change text takes 70 plus a margin of 6, which adds up to `CHANGE_WIDTH`. Its default colour
 * is that of a rise, so a change of zero or a missing one also gets it; only a negative change
 * switches to `fall`.
 */
const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    row: {
      height: EXCHANGE_ROW_HEIGHT,
      flexDirection: 'row',
      alignItems: 'center',
      paddingHorizontal: 16,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colours.line,
    },
    pair: { flex: 1, marginLeft: 10 },
    price: { marginLeft: 8, alignItems: 'flex-end' },
    strong: { fontSize: 15, fontWeight: Constants.bold, color: colours.text },
    faint: { marginTop: 4, fontSize: 11, color: colours.textSoft },
    change: {
      width: CHANGE_WIDTH - 6,
      marginLeft: 6,
      textAlign: 'right',
      fontSize: 15,
      fontWeight: Constants.bold,
      color: colours.rise,
    },
    fall: { color: colours.fall },
  });
};
