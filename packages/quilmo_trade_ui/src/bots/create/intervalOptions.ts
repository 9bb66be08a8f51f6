import type { Str } from '@kestrelvane/ui_base';
import type { ListOption } from '../../kit/selectors/SubMenu';

/** An interval in seconds, and how it is displayed: a number and the message id of its unit. */
export type Interval = readonly [seconds: number, figure: number, unit: string];

export const intervalOptions = (intervals: readonly Interval[], $st: Str): ListOption[] =>
  intervals.map(([seconds, figure, unit]) => ({
    value: { value: seconds, label: `${figure}${$st(unit)}` },
    subs: [],
  }));
