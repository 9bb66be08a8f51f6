/*
 * Renders a list twice with different row ids and counts the shields over its rows. They appear
 * when an id no longer stands at its old index while the list key is the same. The last test
 * checks instead that moved rows don't make the page ignore keys elsewhere.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import './pressEvents.web';
import { MovedRowsShield, RowShield } from './MovedRowsShield';

test.each([
  { change: 'the last row has gone', before: ['a', 'b'], after: ['a'], shields: true },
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
  const listOf = (rowIds: readonly string[], key: string) => (
    <MovedRowsShield rowIds={rowIds} listKey={key}>
      {rowIds.map((id) => (
        <RowShield key={id} />
      ))}
    </MovedRowsShield>
  );
  const { container, rerender } = render(listOf(before, 'BTC/USDT'));
  rerender(listOf(after, listKey));
  // A row without a shield renders nothing, so the container's children are the shields. From "b"
  // to "a, b" there are 2: even the new row mounts before the effect raises the count.
  expect(container.childElementCount).toBe(shields ? after.length : 0);

  // A row that the user scrolls to later takes taps at once.
  const { childElementCount } = container;
  // The old rows keep their indices, so the count stays, and the new row mounts with that count as
  // its own.
  rerender(listOf([...after, 'below'], listKey));
  expect(container.childElementCount).toBe(childElementCount);
});

test('takes further presses beside the list when its rows have moved by themselves', () => {
  const pageOf = (rowIds: readonly string[]) => (
    <>
      <MovedRowsShield rowIds={rowIds}>{null}</MovedRowsShield>
      <button type="button">Price</button>
    </>
  );
  const { rerender } = render(pageOf(['a', 'b']));
  // `fireEvent` returns false if a listener has called `preventDefault`, as happens to ignored
  // keys.
  const isTaken = () => fireEvent.keyDown(screen.getByText('Price'), { key: 'Enter' });
  expect(isTaken()).toBe(true);
  rerender(pageOf(['b']));
  expect(isTaken()).toBe(true);
});
