import { type AxisCreateTicksCallback, type Chart, dispose, init } from 'klinecharts';
import { ChartStyleEnum } from '../../../src/device/chartTypes';
import type { TradingViewProps } from '../../../src/device/TradingView';
import { CandleFeed, type FeedState } from './CandleFeed';
import { type ChartSpan, chartSpan, periodOf, timeZoneOf } from './chartSpan';
import { chartStyles, riseAndFall } from './chartStyles';
import { followTouches } from './chartTouch';
import { MAIN_PANE, showIndicators } from './indicators';
import { registerOwnIndicators } from './ownIndicators';
import { registerPriceLines, showPriceLines } from './priceLines';
import { queryCandles } from './queryCandles';

/**
 * Hides `devicePixelContentBoxSize` from the chart library, which then uses the screen's pixel
 * ratio, as in Safari. In a browser that simulates a phone, this property gives the size in coarse
 * pixels, and the chart would be blurred.
 */
Object.defineProperty(ResizeObserverEntry.prototype, 'devicePixelContentBoxSize', {
  value: undefined,
  configurable: true,
});

registerOwnIndicators();
registerPriceLines();

/** The space between the newest candle and the right edge of the chart. */
const RIGHT_MARGIN = 12;
const CANDLE_WIDTH = 7;
const MIN_CANDLE_WIDTH = 0.3;
/** The width of a digit in the times below the chart. */
const DIGIT_WIDTH = 5.5;

/** Leaves out the times that an edge of the chart would cut: "14:20" would look like "4:20". */
const wholeTimes: AxisCreateTicksCallback = ({ defaultTicks, bounding }) =>
  defaultTicks.filter(({ coord, text }) => {
    const half = (text.length * DIGIT_WIDTH) / 2;
    return coord >= half && coord <= bounding.width - half;
  });

const decimalsOf = ({ precision, amount }: TradingViewProps['precision']) => ({
  pricePrecision: precision,
  // Volumes get two decimals at most, because there is no room for more.
  volumePrecision: Math.min(amount, 2),
});

/** The library's chart with our own candles, gestures and lines. */
export class CandleChart {
  private readonly chart: Chart;
  private readonly feed: CandleFeed;
  private readonly cleanups: (() => void)[] = [];
  private span?: ChartSpan;
  private isLine?: boolean;
  /** Whether the chart showed a line, not candles, when the candle width was last set. */
  private wasLine = true;
  private width = 0;
  private scrolledToWhenHidden?: number;
  private title = '';
  private decimals = 0;

  constructor(
    private readonly box: HTMLElement,
    onState: (state: FeedState) => void,
  ) {
    const chart = init(box, {
      styles: chartStyles,
      // Writes small prices in full, like the rest of the app, not as "0.0{5}836".
      decimalFold: { format: String },
      // Disables the library's keyboard shortcuts, which would listen to the whole page.
      hotkey: { enabled: false },
      layout: { barSpaceLimit: { min: MIN_CANDLE_WIDTH, max: 50 } },
    });
    if (!chart) throw new Error('The chart found no place to draw in');
    this.chart = chart;
    this.feed = new CandleFeed({
      query: queryCandles,
      onState,
      onRevised: () => this.keepScrollPosition(() => chart.resetData()),
      onLoaded: () => {
        this.setTimeZone();
        this.fitToWidth();
      },
      // Writes the newest price into the chart's label, because screen readers can't read a canvas.
      onNewest: ({ close }) =>
        box.setAttribute('aria-label', `${this.title} ${close.toFixed(this.decimals)}`),
    });
    chart.setDataLoader(this.feed.loader);
    chart.setOffsetRightDistance(RIGHT_MARGIN);
    chart.overrideXAxis({ createTicks: wholeTimes });

    const dom = chart.getDom();
    if (dom) {
      // Replaces the positive tab index that the library sets: the Tab key would reach the chart
      // before everything else, although keys do nothing there.
      dom.tabIndex = -1;
      dom.style.touchAction = 'pan-y';
      dom.style.overscrollBehavior = 'auto';
    }
    this.cleanups.push(followTouches(chart, box, () => !this.isLine));
    const observer = new ResizeObserver(() => this.onResize());
    observer.observe(box);
    this.cleanups.push(() => observer.disconnect());
  }

  /** Shows another pair, interval or style. `price` is the pair's last known price, however old. */
  select(
    param: TradingViewProps['param'],
    precision: TradingViewProps['precision'],
    price: number | undefined,
  ): void {
    const { exchange, base, quote } = param;
    const span = chartSpan(param);
    this.span = span;
    this.isLine = span.pointCount !== undefined;
    this.title = `${param.baseDisplay}/${quote}`;
    this.decimals = precision.precision;
    this.feed.select({ pair: { exchange, base, quote }, span }, price);
    this.chart.setStyles({
      candle: { type: param.chartStyle === ChartStyleEnum.candle ? 'candle_solid' : 'area' },
    });
    this.chart.setPeriod(periodOf(span));
    this.chart.setSymbol({ ticker: '', ...decimalsOf(precision) });
  }

  /**
   * Sets the number of decimals. The library then reads all candles again, which the feed still
   * has.
   */
  setPrecision(precision: TradingViewProps['precision']): void {
    const decimals = decimalsOf(precision);
    const symbol = this.chart.getSymbol();
    const isSame =
      symbol?.pricePrecision === decimals.pricePrecision &&
      symbol.volumePrecision === decimals.volumePrecision;
    if (isSame) return;
    this.decimals = precision.precision;
    this.keepScrollPosition(() => this.chart.setSymbol({ ticker: '', ...decimals }));
    // Sets empty styles, because only new styles make the library update the prices on its axis.
    this.chart.setStyles({});
  }

  setPrice(price: number | undefined): void {
    this.feed.setPrice(price);
  }

  setIndicators(setting: TradingViewProps['indicatorSetting']): void {
    showIndicators(this.chart, setting);
  }

  setColours(colours: TradingViewProps['chartProps']): void {
    this.chart.setStyles(riseAndFall(colours));
  }

  setLines(lines: TradingViewProps['placedOrderLines']): void {
    showPriceLines(this.chart, lines);
  }

  dispose(): void {
    this.feed.end();
    for (const stop of this.cleanups) stop();
    dispose(this.chart);
  }

  private setTimeZone(): void {
    const [first] = this.chart.getDataList();
    if (this.span && first) this.chart.setTimezone(timeZoneOf(this.span, first.timestamp));
  }

  /** Fits a line to the chart's width. Candles keep the width that the user gave them. */
  private fitToWidth(): void {
    const width = this.chart.getSize(MAIN_PANE, 'main')?.width;
    if (!width || this.isLine === undefined) return;
    if (this.isLine) {
      const points = Math.max(this.chart.getDataList().length, 2);
      this.setBarSpace(Math.max((width - RIGHT_MARGIN) / points, MIN_CANDLE_WIDTH));
    } else if (this.wasLine) {
      this.setBarSpace(CANDLE_WIDTH);
    }
    this.wasLine = this.isLine;
  }

  /**
   * Sets the width of a candle. The right margin must be set again, because the library stores it
   * as a number of candles.
   */
  private setBarSpace(width: number): void {
    this.chart.setBarSpace(width);
    this.chart.setOffsetRightDistance(RIGHT_MARGIN);
  }

  /**
   * Returns the time of the newest visible candle if the user has scrolled back, and undefined
   * otherwise. `to` is two candles later: the range also has one that the chart's edge cuts off.
   */
  private scrolledTo(): number | undefined {
    const { to } = this.chart.getVisibleRange();
    const candles = this.chart.getDataList();
    return to < candles.length ? candles[to - 2]?.timestamp : undefined;
  }

  /**
   * Scrolls to a time, or else to the newest candle, after the library has finished its current
   * update.
   */
  private returnTo(timestamp: number | undefined): void {
    queueMicrotask(() => {
      if (timestamp) this.chart.scrollToTimestamp(timestamp);
      else this.chart.scrollToRealTime();
    });
  }

  /**
   * Runs a change after which the library reads all candles again. The library would then scroll to
   * the newest.
   */
  private keepScrollPosition(change: () => void): void {
    const timestamp = this.scrolledTo();
    change();
    this.returnTo(timestamp);
  }

  private onResize(): void {
    const { width } = this.box.getBoundingClientRect();
    if (width === this.width) return;
    const wasHidden = this.width === 0;
    this.width = width;
    if (width === 0) {
      // Saves the scroll position, which a hidden chart would lose.
      this.scrolledToWhenHidden = this.scrolledTo();
      return;
    }
    this.chart.resize();
    this.fitToWidth();
    if (wasHidden) this.returnTo(this.scrolledToWhenHidden);
  }
}
