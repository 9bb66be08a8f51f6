/*
 * Puts the native candle chart into a box of the given height and converts the screen's props into
 * those that the native view expects. The helpers of `chartProps` build the symbol, the indicators
 * and the price. The objects are memoized, so that a new live price changes `price` and leaves the
 * other converted props identical.
 */
import { coloursOf, type ThemeData, useColours, useStyle } from '@kestrelvane/ui_base';
import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { Constants } from '../../device/Constants';
import { CombineTypeEnum, type IndicatorSetting, type Interval } from '../../device/chartTypes';
import { type ChartPriceLine, TradingView } from '../../device/TradingView';
import { chartIndicators, chartPrice, chartSymbolParam } from './chartProps';

interface TradingViewComponentProps {
  tradingViewHeight: number;
  exchange: string;
  base: string;
  quote: string;
  pricePrecision?: number;
  amountPrecision?: number;
  klineInterval: Interval;
  price?: number | string;
  indicatorSetting: IndicatorSetting;
  /**
   * Handed on as it is, so the caller has to keep the same array while the lines don't change.
   */
  limitLines: ChartPriceLine[];
  combineType?: CombineTypeEnum;
}

/** The candle chart. The native view loads the candles itself. */
export const TradingViewComponent = ({
  tradingViewHeight,
  exchange,
  base,
  quote,
  pricePrecision = 4,
  amountPrecision = 4,
  klineInterval,
  price,
  indicatorSetting,
  limitLines,
  combineType = CombineTypeEnum.oneRequest,
}: TradingViewComponentProps) => {
  const styles = useStyle(createStyles);
  const { rise, fall } = useColours();
  // Depends on the whole `indicatorSetting`, because the chart style and the range come from it
  // too.
  const param = useMemo(
    () => chartSymbolParam({ exchange, base, quote, klineInterval, indicatorSetting, combineType }),
    [exchange, base, quote, klineInterval, indicatorSetting, combineType],
  );
  const indicators = useMemo(() => chartIndicators(indicatorSetting), [indicatorSetting]);
  const chartProps = useMemo(() => ({ colorIncrease: rise, colorDecrease: fall }), [rise, fall]);
  const precision = useMemo(
    () => ({ precision: pricePrecision, amount: amountPrecision }),
    [pricePrecision, amountPrecision],
  );
  return (
    <View style={[styles.box, { height: tradingViewHeight }]}>
      <TradingView
        param={param}
        indicatorSetting={indicators}
        chartProps={chartProps}
        precision={precision}
        price={chartPrice(price)}
        placedOrderLines={limitLines}
        style={styles.chart}
      />
    </View>
  );
};

/**
 * The chart fills the box from edge to edge, except that its top lies 80 higher on iOS: in a box
 * 400 high, the chart is 480 high there.
 */
const createStyles = (theme: ThemeData) =>
  StyleSheet.create({
    box: { backgroundColor: coloursOf(theme).page },
    // On iOS, moves the chart up by the height of its top bar, which this screen doesn't need.
    chart: {
      position: 'absolute',
      top: Constants.isAndroid ? 0 : -80,
      left: 0,
      right: 0,
      bottom: 0,
    },
  });
