/*
 * Drives a `RefreshControl` around a real scroll view with simulated wheel turns and touches, and
 * counts the calls of one shared mock. The mock is cleared before each test, or calls from an
 * earlier test would be counted again.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { ScrollView } from 'react-native';
import { beforeEach, expect, test, vi } from 'vitest';
import { RefreshControl } from './RefreshControl';

const onRefresh = vi.fn();

beforeEach(() => {
  onRefresh.mockClear();
  render(
    <ScrollView refreshControl={<RefreshControl refreshing={false} onRefresh={onRefresh} />}>
      <p>Row</p>
    </ScrollView>,
  );
});

const turnWheel = (distances: number[], timeStamp: number) => {
  for (const deltaY of distances) {
    const turn = new WheelEvent('wheel', { deltaY, bubbles: true });
    // An event's own time stamp is read-only, so a property on the object hides it.
    Object.defineProperty(turn, 'timeStamp', { value: timeStamp });
    screen.getByText('Row').dispatchEvent(turn);
  }
};

test('turning the wheel far at the top refreshes once, a single notch does not', () => {
  turnWheel([-100], 1000);
  turnWheel([-100, -100], 2000);
  expect(onRefresh).not.toHaveBeenCalled();
  // The earlier turns of 100 and 200 pixels came a second apart and didn't refresh; 500 pixels at
  // one time do, but only once.
  turnWheel([-100, -100, -100, -100, -100], 3000);
  expect(onRefresh).toHaveBeenCalledTimes(1);
});

test.each([
  ['far enough down', { x: 0, y: 100 }, 1],
  ['a little', { x: 0, y: 50 }, 0],
  ['sideways', { x: 100, y: 90 }, 0],
])('a finger that moves %s refreshes %s %i times', (_, { x, y }, times) => {
  const row = screen.getByText('Row');
  const finger = (clientX: number, clientY: number) => {
    const touches = [{ identifier: 0, clientX, clientY, target: row }];
    return { touches, changedTouches: touches };
  };
  fireEvent.touchStart(row, finger(0, 0));
  fireEvent.touchMove(row, finger(x, y));
  // A lifted finger is missing from `touches` but still listed in `changedTouches`.
  fireEvent.touchEnd(row, { ...finger(x, y), touches: [] });
  expect(onRefresh).toHaveBeenCalledTimes(times);
});
