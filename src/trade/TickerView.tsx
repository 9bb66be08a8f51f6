/*
 * Shows the latest price of a pair with its change below, and a button that opens the pair's
 * chart. `tickerTexts` turns the ticker and the exchange rate into texts and a direction, which
 * decides the colour. A notice about the price, if there is one, takes the place of the change.
 */
import { useExchangeRate } from '@kestrelvane/quilmo_trade_ui';
import type { ExchangeSymbol, Ticker } from '@kestrelvane/trade_lib';
import { Text, useStn, useStr, useTheme } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import { Constants } from '../device/Constants';
import chartIcon from '../images/icon/order_Kline2.png';
import { usePriceNotice } from '../markets/live/usePriceNotice';
import { openCoinMarketPage } from '../markets/openCoinMarketPage';
import { tickerTexts } from './tickerTexts';

interface TickerViewProps {
  exchange: string;
  symbol: ExchangeSymbol;
  /** The latest price of the pair; undefined until the first price arrives. */
  ticker?: Ticker;
}

export const TickerView = ({ exchange, symbol, ticker }: TickerViewProps) => {
  const str = useStr();
  const stn = useStn();
  const theme = useTheme();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const notice = usePriceNotice([ticker]);
  const { price, change, isRising } = tickerTexts(ticker, symbol, useExchangeRate(), stn);

  const tickerColour = isRising ? theme.colorIncrease : theme.colorDecrease;
  // Without a known direction, or with a notice, the neutral colour is used, so that the price
  // doesn't look like a current rise or fall. False is a known direction, hence the comparison
  // with undefined.
  const color = isRising === undefined || notice ? theme.colorTextAccent : tickerColour;
  const openChart = () => {
    const { base, quote } = symbol;
    // `ticker` may still be undefined here, as the button works before the first price arrives. A
    // failure to open the page is ignored: the user stays where they are.
    openCoinMarketPage(navigation, base, quote, exchange, ticker?.fullName).catch(() => {});
  };

  // The button is 20 wide and high, and `hitSlop` adds 12 on each side, which makes 44. In a row
  // 30 high it reaches 7 below the row.
  return (
    <View>
      <View style={styles.row}>
        <Text style={[styles.price, { color }]}>{price}</Text>
        <Pressable
          style={styles.chart}
          role="button"
          aria-label={str('generateKLine')}
          hitSlop={12}
          onPress={openChart}
        >
          <View style={[styles.chartTint, { backgroundColor: color }]} />
          <Image source={chartIcon} style={styles.chartIcon} tintColor={color} />
        </Pressable>
      </View>
      <Text style={[styles.change, { color }]}>{notice ?? change}</Text>
    </View>
  );
};

/**
 * The tint is a view of its own behind the icon because `opacity` would also fade children: 0x1a /
 * 0xff is 26 / 255, about 0.1.
 */
const styles = StyleSheet.create({
  // `zIndex` draws this row above the text below, which would otherwise catch some of the button's
  // touches.
  row: { zIndex: 1, flexDirection: 'row', alignItems: 'center' },
  price: { fontSize: 24, lineHeight: 30, fontWeight: Constants.bold },
  chart: { width: 20, height: 20, marginLeft: 8, alignItems: 'center', justifyContent: 'center' },
  chartTint: { ...StyleSheet.absoluteFill, borderRadius: 4, opacity: 0x1a / 0xff },
  chartIcon: { width: 12, height: 12 },
  change: { marginTop: 2, fontSize: 12, lineHeight: 16 },
});
