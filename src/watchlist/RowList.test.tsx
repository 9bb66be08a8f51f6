/*
 * Checks that RowList keeps its rows in place while the user is pressing them, and takes over the
 * new order afterwards. Each test renders two coins, swaps them during a press, and reads the row
 * texts in document order before and after the release.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { RefreshControl, Text } from 'react-native';
import { expect, it, vi } from 'vitest';
import { RowList } from './RowList';

const listOf = (coins: string[]) => (
  <RowList
    items={coins}
    keyOf={(coin) => coin}
    renderRow={(coin) => <Text>{coin}</Text>}
    footer={<Text />}
    refreshControl={<RefreshControl refreshing={false} />}
  />
);

it('sorts no rows between two quick touches, nor during the second one', () => {
  vi.useFakeTimers();
  const { rerender } = render(listOf(['BTC', 'ETH']));
  const rows = () => screen.getAllByText(/BTC|ETH/).map(({ textContent }) => textContent);
  const touch = (step: 'touchStart' | 'touchEnd') => {
    const target = screen.getByText('BTC');
    // On touchEnd no finger is left in touches, but changedTouches still names the one that was
    // lifted.
    const fingers = [{ identifier: 0, target }];
    const touches = step === 'touchStart' ? fingers : [];
    fireEvent[step](target, { touches, changedTouches: fingers });
  };
  // Timers may set state, so act applies the resulting render before the next check.
  const wait = (duration: number) => act(() => void vi.advanceTimersByTime(duration));
  touch('touchStart');
  rerender(listOf(['ETH', 'BTC']));
  touch('touchEnd');
  // The pause is short enough that the old order must still hold when the second touch begins,
  // whereas 1000 ms after the last touch must release it.
  wait(200);
  touch('touchStart');
  expect(rows()).toEqual(['BTC', 'ETH']);
  // However long the finger stays down, time that passes during a touch must not release the
  // order.
  wait(5000);
  expect(rows()).toEqual(['BTC', 'ETH']);
  touch('touchEnd');
  wait(1000);
  expect(rows()).toEqual(['ETH', 'BTC']);
});

it('sorts no rows while a mouse button is down, which would lose the click', () => {
  vi.useFakeTimers();
  const { rerender } = render(listOf(['BTC', 'ETH']));
  const rows = () => screen.getAllByText(/BTC|ETH/).map(({ textContent }) => textContent);
  fireEvent.mouseDown(screen.getByText('BTC'));
  rerender(listOf(['ETH', 'BTC']));
  expect(rows()).toEqual(['BTC', 'ETH']);
  fireEvent.mouseUp(screen.getByText('BTC'));
  act(() => void vi.advanceTimersByTime(1000));
  expect(rows()).toEqual(['ETH', 'BTC']);
});
