import { SafeDecimal } from '@kestrelvane/trade_lib';
import { CombineTypeEnum, type IndicatorSetting, type Interval } from '../../device/chartTypes';
import type { TradingViewProps } from '../../device/TradingView';
import { parseSymbolInfo } from '../../markets/parseSymbolInfo';

interface ChartSource {
  exchange: string;
  base: string;
  quote: string;
  klineInterval: Interval;
  indicatorSetting: IndicatorSetting;
  combineType: CombineTypeEnum;
}

export function chartSymbolParam(source: ChartSource): TradingViewProps['param'] {
  const { exchange, base, quote, klineInterval, indicatorSetting, combineType } = source;
  const { chartStyle, combinedChartStyle, range } = indicatorSetting;
  return {
    exchange,
    base,
    baseDisplay: parseSymbolInfo({ base }).baseDisplay,
    quote,
    interval: klineInterval,
    range,
    chartStyle: combineType === CombineTypeEnum.twoRequest ? combinedChartStyle : chartStyle,
    combineType,
  };
}

/** The indicators to show in the chart: the part of the settings that the native view expects. */
export function chartIndicators(setting: IndicatorSetting): TradingViewProps['indicatorSetting'] {
  const { main, sub1, sub2, maParams, emaParams, bollParams } = setting;
  return { main, sub1, sub2, maParams, emaParams, bollParams };
}

/**
 * Converts a price for the chart. Returns undefined for 0 and for invalid texts, which mean that no
 * price is known.
 */
export function chartPrice(price: number | string | undefined): number | undefined {
  try {
    const value = new SafeDecimal(price ?? 0).toNumber();
    return Number.isFinite(value) && value !== 0 ? value : undefined;
  } catch {
    return undefined;
  }
}

/**
 * The number of decimals for a price, on exchanges that publish none. With too few decimals, the
 * chart of a cheap coin would be a flat line, and its order book would show the price 0.
 */
export const decimalsOfPrice = (price = 1): number =>
  price > 0 && price < 1 ? Math.min(4 - Math.floor(Math.log10(price)), 16) : 4;
