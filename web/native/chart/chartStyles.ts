import type { DeepPartial, Styles } from 'klinecharts';
import type { TradingViewProps } from '../../../src/device/TradingView';

/**
 * The greys of the chart. They are visible on light and dark backgrounds, because the chart doesn't
 * know the theme.
 */
const GREY = '#858E9E';
const FAINT = '#858E9E26';
export const CHART_FONT = '"Helvetica Neue", Arial, sans-serif';
const LINES = ['#E89A2C', '#8F6BD6', '#3C93EF', '#D6508E', '#26A8A0'];

const text = { family: CHART_FONT, size: 10, color: GREY };
const line = { size: 1, color: FAINT };
const axis = {
  axisLine: line,
  tickLine: { show: false },
  tickText: { ...text, marginStart: 4, marginEnd: 4 },
};
const legend = { ...text, marginLeft: 4, marginTop: 2, marginRight: 4, marginBottom: 0 };
const crossLine = {
  line: { size: 1, color: GREY },
  text: { ...text, color: '#FFFFFF', backgroundColor: '#5C6575', borderColor: '#5C6575' },
};

/**
 * The chart styles that never change. The prices of a candle are shown only during a long press,
 * because the chart is small.
 */
export const chartStyles: DeepPartial<Styles> = {
  grid: { horizontal: { ...line, style: 'solid' }, vertical: { show: false } },
  candle: {
    priceMark: {
      high: { textFamily: CHART_FONT, color: GREY },
      low: { textFamily: CHART_FONT, color: GREY },
      last: {
        text: { family: CHART_FONT, size: 10, paddingLeft: 3, paddingTop: 3, paddingBottom: 3 },
      },
    },
    tooltip: { showRule: 'follow_cross', title: { show: false }, legend },
    area: {
      lineSize: 1.5,
      lineColor: '#3C93EF',
      backgroundColor: [
        { offset: 0, color: '#3C93EF05' },
        { offset: 1, color: '#3C93EF40' },
      ],
      // The dot at the end of the line doesn't pulse: that would draw the chart again without end.
      point: { color: '#3C93EF', radius: 3, rippleRadius: 6, animation: false },
    },
  },
  indicator: {
    lines: LINES.map((color) => ({ color, size: 1, style: 'solid', smooth: false })),
    tooltip: { offsetTop: 2, title: { ...legend, showParams: false }, legend },
  },
  xAxis: axis,
  yAxis: axis,
  separator: { size: 1, color: FAINT },
  crosshair: { horizontal: crossLine, vertical: crossLine },
};

/** The colours of rises and falls, which the chart needs in several places. */
export function riseAndFall({
  colorIncrease: upColor,
  colorDecrease: downColor,
}: TradingViewProps['chartProps']): DeepPartial<Styles> {
  const both = { upColor, downColor };
  const soft = {
    upColor: `${upColor}B3`,
    downColor: `${downColor}B3`,
    noChangeColor: `${upColor}B3`,
  };
  return {
    candle: {
      bar: {
        ...both,
        noChangeColor: upColor,
        upBorderColor: upColor,
        downBorderColor: downColor,
        noChangeBorderColor: upColor,
        upWickColor: upColor,
        downWickColor: downColor,
        noChangeWickColor: upColor,
      },
      priceMark: { last: { ...both, noChangeColor: upColor } },
    },
    indicator: { bars: [soft], circles: [soft] },
  };
}
