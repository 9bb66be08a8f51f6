import { type ProcessedColorValue, requireNativeComponent, type ViewProps } from 'react-native';
import { Constants } from './Constants';
import type { ChartStyleEnum, CombineTypeEnum, IndicatorSetting, Interval } from './chartTypes';

export interface ChartPriceLine {
  label: string;
  price: number;
  /**
   * The colour of the line, converted by `processColor`: React Native doesn't convert colours
   * inside nested objects.
   */
  color?: ProcessedColorValue | null;
}

export interface TradingViewProps extends ViewProps {
  param: {
    exchange: string;
    base: string;
    baseDisplay: string;
    quote: string;
    interval: Interval;
    /** The time range of the line chart. */
    range: Interval;
    chartStyle: ChartStyleEnum;
    combineType: CombineTypeEnum;
  };
  chartProps: { colorIncrease: string; colorDecrease: string };
  indicatorSetting: Pick<
    IndicatorSetting,
    'main' | 'sub1' | 'sub2' | 'maParams' | 'emaParams' | 'bollParams'
  >;
  /** The number of decimals of prices and of amounts. */
  precision: { precision: number; amount: number };
  /** The live price, which only updates the last candle. */
  price?: number;
  placedOrderLines: ChartPriceLine[];
}

/** The candle chart of the app's native part. */
export const TradingView = requireNativeComponent<TradingViewProps>('TradingView');

/** The chart in full screen. Only iOS has a separate view for it. */
export const FullTradingView = Constants.isIos
  ? requireNativeComponent<TradingViewProps>('FullTradingView')
  : TradingView;
