import { screen } from '@testing-library/react';
import { Dimensions, Text } from 'react-native';
import { expect, onTestFinished, test, vi } from 'vitest';
import { renderInTheme } from '../../__fixtures__/renderInTheme';

test('an unmounted sheet removes its size listener, which would keep it in memory', async () => {
  const { addEventListener } = Dimensions;
  const removals: unknown[] = [];
  vi.spyOn(Dimensions, 'addEventListener').mockImplementation((type, handler) => {
    const listener = addEventListener.call(Dimensions, type, handler);
    removals.push(vi.spyOn(listener, 'remove'));
    return listener;
  });
  onTestFinished(() => {
    vi.restoreAllMocks();
  });

  const { BottomSheet } = await import('./BottomSheet');
  const { unmount } = renderInTheme(<BottomSheet open snapPoints={[300]} onClosed={() => {}} />);
  expect(removals).toHaveLength(1);
  unmount();
  expect(removals[0]).toHaveBeenCalled();
});

test('screen readers find the content of a sheet, but no control around it', async () => {
  const { BottomSheet } = await import('./BottomSheet');
  renderInTheme(
    <BottomSheet open snapPoints={[300]} onClosed={() => {}}>
      <Text>Fees</Text>
    </BottomSheet>,
  );
  expect(screen.getByText('Fees').closest('[role], [aria-label]')).toBeNull();
});
