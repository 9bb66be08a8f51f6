import {
  type DefaultAreaIntervals,
  type Interval,
  type IntervalSlot,
  intervalSlots,
} from '../../device/chartTypes';

/**
 * Changes one of the four quick intervals. If another of them already is the new interval, the two
 * change places.
 */
export function swapInterval(
  intervals: DefaultAreaIntervals,
  slot: IntervalSlot,
  interval: Interval,
): DefaultAreaIntervals {
  const changed = { ...intervals };
  for (const other of intervalSlots) {
    if (intervals[other] === interval) changed[other] = intervals[slot];
  }
  changed[slot] = interval;
  return changed;
}
