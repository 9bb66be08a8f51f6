import { screen } from '@testing-library/react';
import { Dimensions, Text } from 'react-native';
import { expect, onTestFinished, test, vi } from 'vitest';
import { renderInTheme } from '../../__fixtures__/renderInTheme';

test('nothing holds a sheet in memory once it has gone', async () => {
  const { addEventListener } = Dimensions;
  const ends: unknown[] = [];
  vi.spyOn(Dimensions, 'addEventListener').mockImplementation((type, handler) => {
    const listener = addEventListener.call(Dimensions, type, handler);
    ends.push(vi.spyOn(listener, 'remove'));
    return listener;
  });
  onTestFinished(() => {
    vi.restoreAllMocks();
  });

  const { BottomSheet } = await import('./BottomSheet');
  const { unmount } = renderInTheme(<BottomSheet open snapPoints={[300]} onClosed={() => {}} />);
  expect(ends).toHaveLength(1);
  unmount();
  expect(ends[0]).toHaveBeenCalled();
});

test('a sheet is no control of its own to screen readers', async () => {
  const { BottomSheet } = await import('./BottomSheet');
  renderInTheme(
    <BottomSheet open snapPoints={[300]} onClosed={() => {}}>
      <Text>Fees</Text>
    </BottomSheet>,
  );
  expect(screen.getByText('Fees').closest('[role], [aria-label]')).toBeNull();
});
