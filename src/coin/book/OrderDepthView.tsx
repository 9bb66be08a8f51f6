/*
 * Draws the depth chart: grid, two filled curves, a cross at the touched point, and labels for
 * quantities and prices. The points come in sorted; `balanceTotalRange` sets the horizontal range
 * and the larger total the vertical one. `ChartBox` reports its size, from which `frameOf` makes
 * the mapping from prices and quantities to pixels that curves, cross and labels share. A touch
 * goes the other way, from a pixel to the nearest point's price.
 */
import {
  ChartBox,
  type ChartFrame,
  type ChartPoint,
  type ChartSize,
  chartFrame,
  NATIVE_DRIVER,
  nearestPoint,
  ticks,
} from '@kestrelvane/quilmo_trade_ui';
import { Text } from '@kestrelvane/ui_base';
import { useEffect, useRef, useState } from 'react';
import { Animated, Easing, StyleSheet, View } from 'react-native';
import { Line, Path, Svg } from 'react-native-svg';
import I18nWrapper from '../../messages/I18nWrapper';
import { axisDecimals, niceTicks } from '../charts/axis';
import { ChartGrid } from '../charts/ChartGrid';
import { balanceTotalRange, type DepthCurves } from './depthCurves';
import { slopePaths } from './slopePaths';

interface OrderDepthViewProps extends DepthCurves {
  increaseColor: string;
  decreaseColor: string;
  textColor: string;
  gridColor: string;
}

export const DEPTH_CHART_HEIGHT = 250;
const AXIS_HEIGHT = 18;
/**
 * 250 - 18 = 232: the curves end here, and the price labels fill the strip below.
 */
const PLOT_HEIGHT = DEPTH_CHART_HEIGHT - AXIS_HEIGHT;
const PRICE_LABELS = 5;
/**
 * The bottom inset must equal the axis height, or the curves' zero line would miss the lower edge
 * of the plot.
 */
const insets = { top: 10, right: 0, bottom: AXIS_HEIGHT, left: 0 };

/** The curves of the depth chart: bids and asks as slopes that meet at the current price. */
export const OrderDepthView = ({
  bidEntrys,
  askEntrys,
  increaseColor,
  decreaseColor,
  textColor,
  gridColor,
}: OrderDepthViewProps) => {
  const riseStyle = useRiseAnimation();
  // A price rather than an index, because an index would point to another level once the book
  // changes. Touching an empty book stores undefined, which removes the cross.
  const [touchedPrice, setTouchedPrice] = useState<number>();
  // Bids come first: each side ascends by price, so the joined list does too, as long as the best
  // bid isn't above the best ask.
  const points = [...bidEntrys, ...askEntrys];
  const range = balanceTotalRange({ bidEntrys, askEntrys });
  // Totals grow away from the spread, so each side's largest is at its outer end: first for bids,
  // last for asks. Bids reaching 6 and asks reaching 4 give 6.
  const maxQuantity = Math.max(bidEntrys[0]?.y ?? 0, askEntrys.at(-1)?.y ?? 0);
  // An empty book has a maximum of 0; the 1 keeps the vertical range from having no length.
  const frameOf = (size: ChartSize) =>
    chartFrame({ size, insets, xRange: range, yRange: [0, maxQuantity || 1] });
  // One number of decimals for the whole axis, so that its labels look alike.
  const decimals = axisDecimals(range, PRICE_LABELS);

  const curve = (entries: readonly ChartPoint[], frame: ChartFrame, color: string) => {
    const { line, area } = slopePaths(entries, frame, PLOT_HEIGHT);
    return (
      <>
        <Path d={area} fill={color} fillOpacity={50 / 255} />
        <Path d={line} fill="none" stroke={color} strokeWidth={1} />
      </>
    );
  };

  // `nearestPoint` compares pixels when given a real frame. Here `toX` returns the price
  // unchanged, so the search runs on prices and needs no chart size.
  const highlight = ({ toX, toY }: ChartFrame, { width }: ChartSize) => {
    // The book may have changed since the touch: mark the point nearest to the touched price.
    const point =
      touchedPrice !== undefined &&
      points[nearestPoint(points, { toX: (price) => price }, touchedPrice)];
    // Covers both an untouched chart, where `point` is false, and an empty book, where the lookup
    // yields undefined.
    if (!point) return null;
    const [x, y] = [toX(point.x), toY(point.y)];
    return (
      <>
        <Line x1={x} x2={x} y1={insets.top} y2={PLOT_HEIGHT} stroke={textColor} />
        <Line x1={0} x2={width} y1={y} y2={y} stroke={textColor} />
      </>
    );
  };

  return (
    <ChartBox
      height={DEPTH_CHART_HEIGHT}
      onTouch={(x, size) => setTouchedPrice(points[nearestPoint(points, frameOf(size), x)]?.x)}
    >
      {(size) => {
        // The same frame has to serve the curves, the cross and the quantity labels, or they would
        // drift apart.
        const frame = frameOf(size);
        return (
          <>
            <ChartGrid
              width={size.width}
              height={PLOT_HEIGHT}
              lines={PRICE_LABELS}
              color={gridColor}
            />
            <Animated.View style={[StyleSheet.absoluteFill, styles.curves, riseStyle]}>
              <Svg width={size.width} height={PLOT_HEIGHT}>
                {curve(bidEntrys, frame, increaseColor)}
                {curve(askEntrys, frame, decreaseColor)}
                {highlight(frame, size)}
              </Svg>
            </Animated.View>
            {niceTicks(maxQuantity, 5).map((quantity, index) => (
              <Text
                // biome-ignore lint/suspicious/noArrayIndexKey: the labels change with each book
                key={index}
                style={[styles.quantity, { top: frame.toY(quantity) - 6, color: textColor }]}
              >
                {I18nWrapper.number2ShortString(quantity, { decimalLength: quantity < 10 ? 2 : 0 })}
              </Text>
            ))}
            <View style={styles.prices}>
              {ticks(range, PRICE_LABELS).map((price, index) => (
                <Text
                  // biome-ignore lint/suspicious/noArrayIndexKey: the labels change with each book
                  key={index}
                  style={[styles.price, { color: textColor }]}
                  numberOfLines={1}
                  adjustsFontSizeToFit={decimals > 6}
                >
                  {price.toFixed(decimals)}
                </Text>
              ))}
            </View>
          </>
        );
      }}
    </ChartBox>
  );
};

/** Lets the curves rise from the bottom when the chart first appears. */
const useRiseAnimation = () => {
  // The ref keeps one animated value across renders, so new books don't restart the animation.
  const height = useRef(new Animated.Value(0)).current;
  useEffect(() => {
    const rise = Animated.timing(height, {
      toValue: 1,
      duration: 1500,
      easing: Easing.inOut(Easing.poly(4)),
      useNativeDriver: NATIVE_DRIVER,
      isInteraction: false,
    });
    rise.start();
    // Stops the animation if the chart disappears within its 1.5 seconds.
    return () => rise.stop();
  }, [height]);
  // Scales from 0 to 1. The curves grow from below only because `styles.curves` sets the
  // transform's origin to the bottom.
  return { transform: [{ scaleY: height }] };
};

/**
 * `curves` comes after `absoluteFill` and overrides its `bottom`, so the scaled box ends at the
 * plot's lower edge. The line height 12 of `quantity` is twice the 6 subtracted from its `top`,
 * which centres a label on its value.
 */
const styles = StyleSheet.create({
  curves: { bottom: AXIS_HEIGHT, transformOrigin: 'bottom' },
  quantity: { position: 'absolute', left: 2, fontSize: 9, lineHeight: 12 },
  prices: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    flexDirection: 'row',
    justifyContent: 'space-between',
    gap: 4,
  },
  price: { flexShrink: 1, fontSize: 9, lineHeight: 14 },
});
