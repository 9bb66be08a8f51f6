import type { Chart } from 'klinecharts';
import { Indicator } from '../../../src/device/chartTypes';
import type { TradingViewProps } from '../../../src/device/TradingView';

type Setting = TradingViewProps['indicatorSetting'];

interface IndicatorSpec {
  name: string;
  calcParams?: number[];
  /**
   * Set for differences of prices. They get the decimals of the pair: with the library's four
   * decimals, those of a cheap coin would all be 0.
   */
  series?: 'price';
}

/**
 * The library's name and parameters of each indicator. Without `calcParams`, its default parameters
 * are used: they are the usual ones.
 */
const indicatorSpecs: Readonly<Partial<Record<Indicator, (setting: Setting) => IndicatorSpec>>> = {
  [Indicator.ma]: ({ maParams }) => ({ name: 'MA', calcParams: maParams }),
  [Indicator.ema]: ({ emaParams }) => ({ name: 'EMA', calcParams: emaParams }),
  [Indicator.boll]: ({ bollParams }) => ({ name: 'BOLL', calcParams: bollParams }),
  [Indicator.sar]: () => ({ name: 'SAR' }),
  // The volume has no parameters: lines of averages would only hide the bars.
  [Indicator.vol]: () => ({ name: 'VOL', calcParams: [] }),
  [Indicator.macd]: () => ({ name: 'MACD', series: 'price' }),
  [Indicator.kdj]: () => ({ name: 'KDJ' }),
  [Indicator.rsi]: () => ({ name: 'RSI' }),
  [Indicator.stochRsi]: () => ({ name: 'StochRsi' }),
  [Indicator.trix]: () => ({ name: 'TRIX' }),
  [Indicator.obv]: () => ({ name: 'OBV' }),
  [Indicator.wr]: () => ({ name: 'WR' }),
  [Indicator.cci]: () => ({ name: 'CCI' }),
  [Indicator.roc]: () => ({ name: 'ROC' }),
  [Indicator.dmi]: () => ({ name: 'DMI' }),
  [Indicator.vr]: () => ({ name: 'VR' }),
  [Indicator.psy]: () => ({ name: 'PSY' }),
  [Indicator.bias]: () => ({ name: 'BIAS' }),
  [Indicator.arbr]: () => ({ name: 'BRAR' }),
  [Indicator.cr]: () => ({ name: 'CR' }),
  [Indicator.dma]: () => ({ name: 'DMA', series: 'price' }),
  [Indicator.emv]: () => ({ name: 'EMV' }),
};

export const MAIN_PANE = 'candle_pane';
const SUB_PANES = { sub1: 'first_sub_pane', sub2: 'second_sub_pane' } as const;
const SUB_HEIGHT = 70;

const sameText = (a: unknown, b: unknown) => JSON.stringify(a) === JSON.stringify(b);

/** Draws the selected indicators: one over the candles, two in panes of their own below. */
export function showIndicators(chart: Chart, setting: Setting): void {
  const show = (indicator: Indicator, paneId: string) => {
    const wanted = indicatorSpecs[indicator]?.(setting);
    const [shown] = chart.getIndicators({ paneId });
    const isShown =
      shown?.name === wanted?.name &&
      (!wanted?.calcParams || sameText(shown?.calcParams, wanted.calcParams));
    if (isShown) return;
    if (shown) chart.removeIndicator({ paneId });
    if (!wanted) return;
    chart.createIndicator({ ...wanted, paneId }, paneId === MAIN_PANE);
    if (paneId !== MAIN_PANE) {
      chart.setPaneOptions({ id: paneId, height: SUB_HEIGHT, dragEnabled: false });
    }
  };
  show(setting.main, MAIN_PANE);
  show(setting.sub1, SUB_PANES.sub1);
  show(setting.sub2, SUB_PANES.sub2);
}
