import type { DefaultAreaIntervals, Interval } from '../../device/chartTypes';

export const intervalSlots = ['default1', 'default2', 'default3', 'default4'] as const;

/**
 * Sets the interval of a slot. If another slot already has this interval, that slot gets the old
 * interval of the changed one.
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
