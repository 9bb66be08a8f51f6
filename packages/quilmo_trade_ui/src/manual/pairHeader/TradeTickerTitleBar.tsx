/*
 * Renders a pair's name, price and daily figures as a title bar with three touch targets: choose a
 * pair, open details, and switch the view below. Values come in as props and taps go out as
 * callbacks, so the parent owns the selected pair and view. The sign of the price change picks one
 * colour that the price, the pill and the small figures share. The symbol's `isSpot` decides
 * whether the last row shows a fiat price or the mark price and funding rate.
 */
import { type ExchangeSymbol, formatPercent, NumberCommonUtils } from '@kestrelvane/trade_lib';
import { type LastFundingRate, useFundingRateCountDown } from '@kestrelvane/trade_processors';
import { coloursOf, type ThemeData, useStr } from '@kestrelvane/ui_base';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import { Constants } from '../../kit/text/Constants';
import { IconCoinMarket } from '../../kit/text/IconCoinMarket';
import { PText } from '../../kit/text/PText';
import chart from '../../resource/images/icon/order_Kline.png';
import kline from '../../resource/images/icon_kline.png';
import klineNight from '../../resource/images/icon_kline_night.png';
import orderBook from '../../resource/images/icon_orderbook.png';
import orderBookNight from '../../resource/images/icon_orderbook_night.png';

/** The view that a trading screen shows below its title bar. */
export type TrendViewType = 'order_book' | 'kline';

interface TradeTickerTitleBarProps {
  themeData: ThemeData;
  price: number;
  /** The price change as a fraction: 0.01 means +1 %. */
  changePercent: number;
  /** The price in the user's currency. Shown for spot pairs only. */
  fiatPriceDesc?: string;
  /**
   * `precision` formats the price and the mark price alike.
   */
  symbol: Pick<ExchangeSymbol, 'baseDisplay' | 'quote' | 'precision' | 'isSpot'>;
  /** The mark price, which is shown for futures only. */
  markPrice?: number | string;
  /** The last funding rate, which is shown for futures only. */
  fundingRate?: LastFundingRate;
  /**
   * Owned by the parent: after a tap, the switch keeps its old state until a new value arrives
   * here.
   */
  trendViewType: TrendViewType;
  onChangeSymbol: () => void;
  /**
   * Called by the pill with the percentage and the chart icon; a tap on the price itself does
   * nothing.
   */
  onDetailPress: () => void;
  onTrendViewTypeChanged?: (type: TrendViewType) => void;
}

/**
 * The inner keys must match the values of `TrendViewType`, which is used as the index. The picture
 * stands for the view that is shown now, not for the one that a tap leads to.
 */
const PICTURES = {
  light: { order_book: orderBook, kline },
  dark: { order_book: orderBookNight, kline: klineNight },
};

/**
 * Taken off their object and called as plain functions, so neither may rely on `this`.
 */
const { toFix, formatterDecimalToStr } = NumberCommonUtils;

/** The title bar of a trading screen: the pair, its price, and a switch for the view below. */
export const TradeTickerTitleBar = ({
  themeData,
  price,
  changePercent,
  fiatPriceDesc,
  symbol: { baseDisplay, quote, precision, isSpot },
  markPrice,
  fundingRate,
  trendViewType,
  onChangeSymbol,
  onDetailPress,
  onTrendViewTypeChanged,
}: TradeTickerTitleBarProps) => {
  const str = useStr();
  // Runs for spot pairs too, where the result isn't displayed, because a hook can't be called
  // conditionally. The time is undefined while there is no funding rate.
  const countDown = useFundingRateCountDown(fundingRate?.time);
  const { rise, fall, text, textSoft, onBrand } = coloursOf(themeData);
  // No change counts as a rise: 0 gets the `rise` colour, -0.01 gets `fall`.
  const color = changePercent >= 0 ? rise : fall;
  const small = [styles.small, { color }];

  // A missing mark price, the number 0 and an empty text all show as "--" instead of being
  // formatted.
  const mark = markPrice ? formatterDecimalToStr(markPrice, precision) : '--';
  // The view that a tap asks for. While the order book is shown, this is 'kline'. The callback
  // receives the target itself, so the parent needn't work out the opposite.
  const otherView = trendViewType === 'order_book' ? 'kline' : 'order_book';
  return (
    <View>
      <Pressable role="button" onPress={onChangeSymbol} hitSlop={8} style={styles.pair}>
        <IconCoinMarket target={baseDisplay} size={14} />
        <PText style={[styles.base, { color: text }]}>{baseDisplay}</PText>
        <PText style={[styles.quote, { color: textSoft }]}>{`/${quote} ▼`}</PText>
      </Pressable>
      <View style={styles.row}>
        <PText style={[styles.price, { color }]}>{toFix(price, precision)}</PText>
        <Pressable
          role="button"
          onPress={onDetailPress}
          hitSlop={10}
          style={[styles.pill, { backgroundColor: color }]}
        >
          <PText style={[styles.change, { color: onBrand }]}>
            {formatPercent(changePercent, { plus: true })}
          </PText>
          <View style={[styles.divider, { backgroundColor: onBrand }]} />
          <Image source={chart} style={[styles.chart, { tintColor: onBrand }]} />
        </Pressable>
      </View>
      <View style={styles.row}>
        {isSpot ? (
          <PText style={small}>{fiatPriceDesc}</PText>
        ) : (
          <>
            <PText style={small}>{`${str('future_mark_price')}:${mark}`}</PText>
            <PText style={small}>
              {`${str('future_funding_fee')}:${fundingRate?.rate ?? '--'} / ${countDown}`}
            </PText>
          </>
        )}
      </View>
      <Pressable
        role="switch"
        aria-label={str('generateKLine')}
        aria-checked={trendViewType === 'kline'}
        onPress={() => onTrendViewTypeChanged?.(otherView)}
        hitSlop={8}
        style={styles.view}
      >
        <Image
          source={PICTURES[themeData.isLight ? 'light' : 'dark'][trendViewType]}
          style={styles.switch}
        />
      </Pressable>
    </View>
  );
};

/**
 * Spread into the styles of the figures, so that they share one font. It comes first in each of
 * them, so a style could still override the font.
 */
const number = { fontFamily: Constants.FontFamilyNumber };

/**
 * `view` is taken out of the layout and pinned to the top right corner, so it needs no room in the
 * rows. `alignSelf` keeps the pair button as wide as its content; stretched, it would reach into
 * the corner where the switch lies. With its `hitSlop` of 8, the switch reacts in an area of up to
 * 81 by 47.
 */
const styles = StyleSheet.create({
  pair: { alignSelf: 'flex-start', flexDirection: 'row', alignItems: 'center', gap: 4 },
  base: { fontSize: 15, fontWeight: Constants.bold },
  quote: { fontSize: 11 },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  price: { ...number, fontSize: 25, lineHeight: 34, fontWeight: Constants.bold },
  pill: {
    height: 20,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    paddingHorizontal: 6,
    borderRadius: 10,
  },
  change: { ...number, fontSize: 11 },
  divider: { width: StyleSheet.hairlineWidth, height: 10 },
  chart: { width: 12, height: 12 },
  small: { ...number, fontSize: 11, lineHeight: 16 },
  switch: { width: 60, height: 24 },
  view: {
    position: 'absolute',
    top: 0,
    right: 0,
    width: 65,
    height: 31,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
