import { type ProcessedColorValue, requireNativeComponent, type ViewProps } from 'react-native';
import { Constants } from './Constants';
import type { ChartStyleEnum, CombineTypeEnum, IndicatorSetting, Interval } from './chartTypes';

/** A line across the chart at the price of an order or of an alert. */
export interface ChartPriceLine {
  label: string;
  price: number;
  /** As the toolkit's `processColor` gives it: nobody converts the colours of nested records. */
  color?: ProcessedColorValue | null;
}

export interface TradingViewProps extends ViewProps {
  param: {
    exchange: string;
    base: string;
    baseDisplay: string;
    quote: string;
    interval: Interval;
    /** The span that the line style shows. */
    range: Interval;
    chartStyle: ChartStyleEnum;
    combineType: CombineTypeEnum;
  };
  chartProps: { colorIncrease: string; colorDecrease: string };
  indicatorSetting: Pick<
    IndicatorSetting,
    'main' | 'sub1' | 'sub2' | 'maParams' | 'emaParams' | 'bollParams'
  >;
  /** Decimals of prices and amounts. */
  precision: { precision: number; amount: number };
  /** Moves the last candle, and nothing else. */
  price?: number;
  placedOrderLines: ChartPriceLine[];
}

/** The candle chart of the app's native part. */
export const TradingView = requireNativeComponent<TradingViewProps>('TradingView');

/** The same chart on the whole screen; only iOS has a view of its own for it. */
export const FullTradingView = Constants.isIos
  ? requireNativeComponent<TradingViewProps>('FullTradingView')
  : TradingView;
