import { SafeDecimal } from '@kestrelvane/trade_lib';
import { DAYS, type DailyMoneyFlow } from './moneyFlowData';
import { transformNumber } from './numberMaps';

export const BAND_HEIGHT = 160;

export interface FlowBar {
  t: number;
  net: SafeDecimal;
  /** The bar's height, up or down from the zero line. */
  height: number;
}

/**
 * Computes the bars for the net inflow of each day of a week, scaled to `BAND_HEIGHT`. The scale
 * always includes 0, so that no bar is too high.
 */
export function flowBars(days: readonly DailyMoneyFlow[]): {
  bars: FlowBar[];
  total: SafeDecimal;
  /** How far the line for 0 lies above the bottom of the chart. */
  zero: number;
} {
  const flows = days.map(({ t, bids, asks }) => ({ t, net: SafeDecimal.sub(bids, asks) }));
  const nets = flows.map(({ net }) => net);
  const lowest = SafeDecimal.min(0, ...nets).toNumber();
  const highest = SafeDecimal.max(0, ...nets).toNumber();
  const heightOf = (value: number) =>
    lowest === highest ? 0 : transformNumber(value, lowest, highest, 0, BAND_HEIGHT);
  const zero = heightOf(0);
  const bars = flows.slice(0, DAYS).map((flow) => ({
    ...flow,
    height: Math.abs(heightOf(flow.net.toNumber()) - zero),
  }));
  return { bars, total: SafeDecimal.sum(0, ...nets), zero };
}
