import type { DefaultAreaIntervals, Interval } from '../../device/chartTypes';

export const intervalSlots = ['default1', 'default2', 'default3', 'default4'] as const;

/**
 * Changes one of the four quick intervals. If another of them already is the new interval, the two
 * change places.
 */
export function swapInterval(
  intervals: DefaultAreaIntervals,
  slot: (typeof intervalSlots)[number],
  interval: Interval,
): DefaultAreaIntervals {
  const changed = { ...intervals };
  for (const other of intervalSlots) {
    if (intervals[other] === interval) changed[other] = intervals[slot];
  }
  changed[slot] = interval;
  return changed;
}
