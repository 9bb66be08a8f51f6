import type { Str } from '@kestrelvane/ui_base';
import type { ListOption } from '../../kit/selectors/SubMenu';

/** Seconds, and how they are read: a number and the name of its unit. */
export type Interval = readonly [seconds: number, figure: number, unit: string];

export const intervalOptions = (intervals: readonly Interval[], $st: Str): ListOption[] =>
  intervals.map(([seconds, figure, unit]) => ({
    value: { value: seconds, label: `${figure}${$st(unit)}` },
    subs: [],
  }));
