/*
 * Shows the pair's figures in one row of fixed height: the price with a second line below it, the
 * day's high and low, then the volume and the coin's rank. `tickerInfo` turns the ticker into
 * finished texts, with N/A where data is missing, so the layout is the same before the first
 * price. What is decided here is the colour and whether a notice takes the place of the second
 * line.
 */
import { useExchangeRate } from '@kestrelvane/quilmo_trade_ui';
import type { Ticker } from '@kestrelvane/trade_lib';
import { coloursOf, Text, type ThemeData, useStn, useStr, useStyle } from '@kestrelvane/ui_base';
import { StyleSheet, type TextStyle, View } from 'react-native';
import { Constants } from '../../device/Constants';
import type { AppMessageId } from '../../messages/en';
import type { TickerPriceType } from '../../store/AppStoreState';
import { AutoFitText } from '../../widgets/AutoFitText';
import { TICKER_HEIGHT } from '../pageGeometry';
import type { CoinCapDetail } from '../useCoinCapItem';
import { tickerInfo } from './tickerInfo';

interface TickerInfoViewProps {
  /** The pair's price data; absent until the first price arrives. */
  ticker?: Ticker;
  quote: string;
  /**
   * Decimals of the price in the quote coin, of the high and of the low. The amount in the user's
   * currency is formatted without it.
   */
  precision?: number;
  tickerPriceType: TickerPriceType;
  /** A text that tells the user why the price may be out of date. */
  notice?: string;
  coinCapItem?: CoinCapDetail;
}

export const TickerInfoView = ({
  ticker,
  quote,
  precision,
  tickerPriceType,
  notice,
  coinCapItem,
}: TickerInfoViewProps) => {
  const str = useStr();
  const stn = useStn();
  const styles = useStyle(createStyles);
  const rate = useExchangeRate();
  const { price, otherPrice, change, isRising, high, low, volume } = tickerInfo({
    ticker,
    quote,
    precision,
    tickerPriceType,
    rate,
    stn,
  });
  // `isRising` is undefined while there is no ticker or no known change; the price then keeps the
  // normal text colour, as it does while a notice is shown. A change of exactly 0 counts as
  // rising.
  const isLive = isRising !== undefined && !notice;
  const colour = isLive && (isRising ? styles.rise : styles.fall);

  // Called as a function, not used as a component: a component created here would be a new type on
  // each render, and React would mount its texts again every time.
  const figure = (titleId: AppMessageId, text: string, alignment?: TextStyle) => (
    <View>
      <Text style={[styles.title, alignment]} numberOfLines={1}>
        {str(titleId)}
      </Text>
      <AutoFitText style={[styles.figure, alignment]}>{text}</AutoFitText>
    </View>
  );
  return (
    <View style={styles.row}>
      <View style={styles.prices}>
        <AutoFitText style={[styles.price, colour]}>{price}</AutoFitText>
        <Text style={styles.otherPrice} numberOfLines={2}>
          {notice ?? (
            <Text>
              {otherPrice} <Text style={colour}>{change}</Text>
            </Text>
          )}
        </Text>
      </View>
      <View style={styles.column}>
        {figure('quotestchart_24hight', high)}
        {figure('quotestchart_24low', low)}
      </View>
      <View style={[styles.column, styles.atEnd]}>
        {figure('quotestchart_24vol', volume, styles.right)}
        {figure('coin_cap_rank', `#${coinCapItem?.rank || '-'}`, styles.right)}
      </View>
    </View>
  );
};

/**
 * The prices take three fifths of the free width and each column one fifth, but at least 62. In a
 * row 360 wide, padding and gaps leave 304, a fifth of which is 60.8, so the minimum applies.
 */
const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    row: {
      height: TICKER_HEIGHT,
      flexDirection: 'row',
      paddingHorizontal: 16,
      paddingVertical: 10,
      gap: 12,
    },
    prices: { flex: 1.5, justifyContent: 'center' },
    price: { fontSize: 28, lineHeight: 36, fontWeight: Constants.bold, color: colours.text },
    otherPrice: { marginTop: 2, fontSize: 12, lineHeight: 17, color: colours.textSoft },
    column: { flex: 0.5, minWidth: 62, justifyContent: 'space-between' },
    atEnd: { alignItems: 'flex-end' },
    title: { fontSize: 10, lineHeight: 14, color: colours.textSoft },
    figure: { fontSize: 12, lineHeight: 17, color: colours.text },
    right: { textAlign: 'right' },
    rise: { color: colours.rise },
    fall: { color: colours.fall },
  });
};
