import { SafeDecimal } from '@kestrelvane/trade_lib';
import { transformNumber } from '../../markets/numberMaps';
import type { DailyMoneyFlow } from './moneyFlowData';

export const BAND_HEIGHT = 160;
const DAYS = 7;

export interface FlowBar {
  t: number;
  net: SafeDecimal;
  /** Of the bar, which stands on the zero line or hangs from it. */
  height: number;
}

/** A week's bars on one scale. 0 always belongs to it, so that no bar grows beyond the band. */
export function flowBars(days: readonly DailyMoneyFlow[]): {
  bars: FlowBar[];
  total: SafeDecimal;
  /** Of the zero line, above the band's bottom. */
  zero: number;
} {
  const nets = days.map(({ bids, asks }) => SafeDecimal.sub(bids, asks));
  const lowest = SafeDecimal.min(0, ...nets).toNumber();
  const highest = SafeDecimal.max(0, ...nets).toNumber();
  const heightOf = (value: number) =>
    lowest === highest ? 0 : transformNumber(value, lowest, highest, 0, BAND_HEIGHT);
  const zero = heightOf(0);
  const bars = days.slice(0, DAYS).map(({ t }, index) => {
    const net = nets[index] ?? new SafeDecimal(0);
    return { t, net, height: Math.abs(heightOf(net.toNumber()) - zero) };
  });
  return { bars, total: SafeDecimal.sum(0, ...nets), zero };
}
