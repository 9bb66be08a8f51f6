/*
 * Draws a card with the amount per grid, the latest price and a two-coloured bar whose marker
 * shows where that price lies between the neighbouring orders. The sides and the ticker give a
 * percentage, which is turned into points on the bar. The arrow and the coloured part both slide
 * to this one position with the same duration, so they move together. A press anywhere on the card
 * calls `gotoKline`.
 */
import type { ExchangeOrder, Ticker } from '@kestrelvane/trade_lib';
import { coloursOf, type Str, type ThemeData } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import { isQuilmoProduct } from '../../../../kit/host/isQuilmoProduct';
import { Constants } from '../../../../kit/text/Constants';
import { PText } from '../../../../kit/text/PText';
import { SlidingView } from '../../../../kit/widgets/SlidingView';
import klineDark from '../../../../resource/images/icon/order_Kline3_black_kv.png';
import klineLight from '../../../../resource/images/icon/order_Kline3_white_kv.png';
import arrow from '../../../../resource/images/icon_gridDetail_slideBar_arrow.png';
import { UNKNOWN_FIGURE } from '../../../card/cardPriced';
import type { DetailSymbol } from '../DetailSymbol';
import { formatFigure } from '../formatFigure';
import { parseProOrder } from '../parseProOrder';
import { priceBarPosition, type Sides } from './placedOrders';

interface GridDetailSlideBarProps {
  base: string;
  quote: string;
  theme: ThemeData;
  $st: Str;
  gridOrder: ExchangeOrder;
  ticker?: Ticker;
  gotoKline: (symbolInfo?: DetailSymbol) => void;
  sides?: Sides;
  symbolInfo?: DetailSymbol;
}

const MARGIN = 12;
const PADDING = 14;
/**
 * The screen's width less the card's margin and padding on both sides: on a screen of 375 points,
 * 375 - 2 * (12 + 14) = 323. The styles use the same constants, so the bar fills the card exactly.
 */
const BAR_WIDTH = Constants.screenWidth - 2 * (MARGIN + PADDING);
const ARROW_WIDTH = 12;
/**
 * In points, not per cent: where the marker stands until a first position can be calculated.
 */
const INITIAL_POSITION = 20;
const MOVE_DURATION_MS = 500;

/**
 * A bar with a marker for the latest price, between the nearest buy order on the left and the
 * nearest sell order on the right.
 */
export const GridDetailSlideBar = ({
  base,
  quote,
  theme,
  $st,
  gridOrder,
  ticker,
  gotoKline,
  sides,
  symbolInfo,
}: GridDetailSlideBarProps) => {
  const { rise, fall, surface, text, textSoft } = coloursOf(theme);
  const latest = ticker?.latest;
  // Converts per cent to points: on a bar of 323 points, 25 becomes 80.75. Undefined while the
  // ticker or the sides are missing, or if the price is 0.
  const position =
    latest && sides ? (priceBarPosition(sides, latest) / 100) * BAR_WIDTH : undefined;
  // While the price is unknown, the marker stays where it is.
  const [markerPosition, setMarkerPosition] = useState(position ?? INITIAL_POSITION);
  // Sets state during rendering, so React renders again with the new position before it draws the
  // children. The comparison is what ends this: once both are equal, nothing more is set.
  if (position !== undefined && position !== markerPosition) setMarkerPosition(position);

  // The line with the amount is left out while this is undefined or 0.
  const amount = parseProOrder(gridOrder)?.amount;
  const price = latest ? formatFigure(latest, symbolInfo?.precision) : UNKNOWN_FIGURE;
  // `symbolInfo` is passed on as it is, so `gotoKline` may receive undefined.
  return (
    <Pressable
      role="button"
      onPress={() => gotoKline(symbolInfo)}
      style={[styles.card, { backgroundColor: surface }]}
    >
      {amount ? (
        <PText style={[styles.text, { color: textSoft }]}>
          {`${$st('grid_order_amount')} ${formatFigure(amount, symbolInfo?.amount)} ${base}`}
        </PText>
      ) : null}
      <View style={styles.price}>
        <PText style={[styles.text, { color: text }]}>
          {`${$st('grid_current_price')}  ${base}/${quote} = ${price}`}
        </PText>
        <Image source={isQuilmoProduct() ? klineLight : klineDark} style={styles.kline} />
      </View>
      <SlidingView left={markerPosition} duration={MOVE_DURATION_MS} style={styles.arrow}>
        <Image source={arrow} style={[styles.arrowPicture, { tintColor: text }]} />
      </SlidingView>
      <View style={[styles.bar, { backgroundColor: fall }]}>
        <SlidingView
          left={markerPosition}
          duration={MOVE_DURATION_MS}
          style={[styles.left, { backgroundColor: rise }]}
        />
      </View>
    </Pressable>
  );
};

/**
 * The arrow's negative margin of half its width, 6 points, puts its centre on the marker position.
 * The bar has the `fall` colour and clips its content, so the `rise` view shows only up to the
 * marker: at position 80 of 323 it begins at -243, and 80 points of it are visible.
 */
const styles = StyleSheet.create({
  card: {
    marginHorizontal: MARGIN,
    marginBottom: 12,
    padding: PADDING,
    borderRadius: 12,
    overflow: 'hidden',
  },
  text: { fontSize: 12, lineHeight: 18, textAlign: 'center' },
  price: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  kline: { width: 16, height: 16, marginLeft: 4 },
  arrow: { width: ARROW_WIDTH, marginTop: 8, marginLeft: -ARROW_WIDTH / 2 },
  arrowPicture: { width: ARROW_WIDTH, height: 7 },
  bar: { width: BAR_WIDTH, height: 8, marginTop: 2, borderRadius: 4, overflow: 'hidden' },
  // The coloured part of the bar, left of the marker. The view has the width of the whole bar and
  // slides in from the left: a movement needs no new layout, as a change of the width would.
  left: { width: BAR_WIDTH, height: 8, marginLeft: -BAR_WIDTH },
});
