/*
 * Runs `isScrolledFast` on simulated frames of 16 ms, with fake timers that drive both its
 * timestamps and its rest period.
 */
import { Subject } from 'rxjs';
import { beforeEach, expect, test, vi } from 'vitest';
import { isScrolledFast } from './fastScroll';

beforeEach(() => void vi.useFakeTimers());

test('a list is scrolled fast from the first quick movement until the user pauses or reads on', () => {
  const positions = new Subject<number>();
  const changes: boolean[] = [];
  isScrolledFast(positions).subscribe((isFast) => changes.push(isFast));
  let position = 0;
  const scroll = (pointsPerFrame: number, frames: number) => {
    for (let frame = 0; frame < frames; frame += 1) {
      position += pointsPerFrame;
      positions.next(position);
      vi.advanceTimersByTime(16);
    }
  };
  // The limit is 0.5 * 16 = 8 points per frame, so 3 points are slow and 20 are fast.
  scroll(3, 30);
  expect(changes).toEqual([]);
  scroll(20, 10);
  // The next fast movement follows 182 ms after the last one, within the 200 ms of rest, so no
  // false is emitted in between.
  vi.advanceTimersByTime(150);
  scroll(-20, 10);
  expect(changes).toEqual([true]);
  scroll(-3, 30);
  expect(changes).toEqual([true, false]);
});
