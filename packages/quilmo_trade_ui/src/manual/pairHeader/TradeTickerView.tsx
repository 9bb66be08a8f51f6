/*
 * Shows a button with the pair above its latest price, its change and an optional small chart. The
 * ticker may be missing, and then placeholders in the neutral text colour take the place of the
 * figures. Once it exists, the sign of its change sets the colour for the price, the change text
 * and the chart button. The pair itself comes from the symbol, so its name appears before any
 * ticker has arrived.
 */
import type { ExchangeSymbol, Ticker } from '@kestrelvane/trade_lib';
import { useColours, useStn, useStr } from '@kestrelvane/ui_base';
import type { ReactNode } from 'react';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import { useExchangeRate } from '../../kit/host/useExchangeRate';
import { Constants } from '../../kit/text/Constants';
import { IconCoinMarket } from '../../kit/text/IconCoinMarket';
import { PText } from '../../kit/text/PText';
import arrowDown from '../../resource/images/icon/arrow_down.png';
import chart from '../../resource/images/icon/order_Kline2.png';
import { worthAndChange } from './tickerChange';

export interface TradeTickerViewProps {
  /**
   * `base` selects the icon, while `baseDisplay` is the text the user reads; the two may differ.
   */
  symbol: Pick<ExchangeSymbol, 'base' | 'baseDisplay' | 'quote' | 'isLeverage' | 'precision'>;
  /**
   * While this is undefined, the price and the change both show "0".
   */
  ticker?: Ticker;
  /** A small price chart from the host app. */
  timeLineView?: ReactNode;
  /**
   * Called by the whole pair button, including the arrow.
   */
  onChangeSymbol: () => void;
  onDetailPress: () => void;
}

/** The suffix that gives a colour such as "#FF0000" an opacity of 10 %. */
const TENTH_OPACITY = '1A';

/** The selected pair and its price, with buttons to choose another pair and to open the chart. */
export const TradeTickerView = ({
  symbol: { base, baseDisplay, quote, isLeverage, precision },
  ticker,
  timeLineView,
  onChangeSymbol,
  onDetailPress,
}: TradeTickerViewProps) => {
  const str = useStr();
  const stn = useStn();
  // Read here even without a ticker, since hooks must run in every render. `worthAndChange`
  // receives the rate and the formatter as arguments and so needs no hooks for them.
  const rate = useExchangeRate();
  const { text, rise, fall, field } = useColours();
  // A change of exactly 0 counts as a rise. The fallback to 0 only avoids a failure on a missing
  // ticker, because the next line then ignores this colour.
  const tickerColour = (ticker?.changePercent ?? 0) >= 0 ? rise : fall;
  // Must be a colour of the form "#RRGGBB", because the chart button appends the opacity to this
  // text: "#FF0000" becomes "#FF00001A", and 1A is 26 of 255, about 10 %. A colour name or an
  // "rgb()" value would turn into an invalid colour there.
  const color = ticker ? tickerColour : text;
  return (
    <View>
      <Pressable
        role="button"
        onPress={onChangeSymbol}
        style={[styles.pair, { backgroundColor: field }]}
      >
        <IconCoinMarket target={base} size={20} isLeverage={isLeverage} />
        <PText style={[styles.name, { color: text }]}>{`${baseDisplay}/${quote}`}</PText>
        <Image source={arrowDown} style={[styles.arrow, { tintColor: text }]} />
      </Pressable>
      <View style={styles.figures}>
        <View style={styles.left}>
          <View style={styles.priceRow}>
            <PText style={[styles.price, { color }]}>
              {ticker ? stn(ticker.latest, precision) : '0'}
            </PText>
            <Pressable
              role="button"
              aria-label={str('generateKLine')}
              onPress={onDetailPress}
              hitSlop={12}
              style={[styles.chart, { backgroundColor: `${color}${TENTH_OPACITY}` }]}
            >
              <Image source={chart} style={[styles.candles, { tintColor: color }]} />
            </Pressable>
          </View>
          <PText style={[styles.change, { color }]}>
            {ticker ? worthAndChange(ticker, rate, stn) : '0'}
          </PText>
        </View>
        {timeLineView}
      </View>
    </View>
  );
};

/**
 * `left` and `price` may shrink, so a long price gives way before it pushes the chart button or
 * the small chart out of the row. In the pair button, `name` takes up the free width and so keeps
 * the arrow at the right edge.
 */
const styles = StyleSheet.create({
  pair: {
    height: 40,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 12,
    borderRadius: 12,
  },
  name: { flex: 1, fontSize: 14, fontWeight: Constants.bold },
  arrow: { width: 10, height: 5 },
  figures: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
    marginTop: 10,
  },
  left: { flexShrink: 1 },
  priceRow: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  price: {
    flexShrink: 1,
    fontSize: 22,
    lineHeight: 28,
    fontWeight: Constants.bold,
    fontFamily: Constants.FontFamilyNumber,
  },
  chart: { width: 21, height: 21, alignItems: 'center', justifyContent: 'center', borderRadius: 4 },
  candles: { width: 12, height: 12 },
  change: { marginTop: 2, fontSize: 12, lineHeight: 16 },
});
