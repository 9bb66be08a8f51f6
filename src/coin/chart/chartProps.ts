import { SafeDecimal } from '@kestrelvane/trade_lib';
import {
  ChartStyleEnum,
  CombineTypeEnum,
  type IndicatorSetting,
  Interval,
} from '../../device/chartTypes';
import type { TradingViewProps } from '../../device/TradingView';
import { parseSymbolInfo } from '../../markets/parseSymbolInfo';
import { defaultIndicatorSetting } from '../../store/indicatorSlice';

interface ChartSource {
  exchange: string;
  base: string;
  quote: string;
  klineInterval?: Interval;
  indicatorSetting: Partial<IndicatorSetting>;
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
    interval: klineInterval ?? Interval.day,
    range: range ?? Interval.day,
    chartStyle:
      combineType === CombineTypeEnum.twoRequest
        ? (combinedChartStyle ?? ChartStyleEnum.line)
        : (chartStyle ?? ChartStyleEnum.candle),
    combineType,
  };
}

/**
 * The indicators to show in the chart. Fills in defaults for missing settings only: the user may
 * have chosen to show no indicator.
 */
export function chartIndicators(
  setting: Partial<IndicatorSetting>,
): TradingViewProps['indicatorSetting'] {
  const fallback = defaultIndicatorSetting;
  return {
    main: setting.main ?? fallback.main,
    sub1: setting.sub1 ?? fallback.sub1,
    sub2: setting.sub2 ?? fallback.sub2,
    maParams: setting.maParams ?? fallback.maParams,
    emaParams: setting.emaParams ?? fallback.emaParams,
    bollParams: setting.bollParams ?? fallback.bollParams,
  };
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
