/*
 * Renders a list's shield, changes the rows, and checks whether the shield then draws anything.
 */
import { render } from '@testing-library/react';
import { expect, test } from 'vitest';
import { MovedRowsShield } from './MovedRowsShield';

// Places are compared: from a, b to b, place 0 has another row. From a to a, b, place 1 was empty
// before, which doesn't count.
test.each([
  { change: 'a row above has gone', before: ['a', 'b'], after: ['b'], shields: true },
  { change: 'a row has come above', before: ['b'], after: ['a', 'b'], shields: true },
  { change: 'rows have changed places', before: ['a', 'b'], after: ['b', 'a'], shields: true },
  { change: 'the list has loaded', before: [], after: ['a', 'b'], shields: false },
  { change: 'a row has come below', before: ['a'], after: ['a', 'b'], shields: false },
  {
    change: 'the user has chosen another pair',
    before: ['a', 'b'],
    after: ['c'],
    listKey: 'ETH/USDT',
    shields: false,
  },
])('ignores taps when $change: $shields', ({ before, after, listKey = 'BTC/USDT', shields }) => {
  const { container, rerender } = render(<MovedRowsShield rowIds={before} listKey="BTC/USDT" />);
  // For the other pair, c replaces a at place 0, so only the new key prevents the shield.
  rerender(<MovedRowsShield rowIds={after} listKey={listKey} />);
  expect(container.hasChildNodes()).toBe(shields);
});
