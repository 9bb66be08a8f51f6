import { act, render, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { AppProvider } from '../start/App';
import { BottomDrawer } from './BottomDrawer';

const hint = 'Pull down this area to close the window';

const openDrawer = async (isPlain: boolean) => {
  const { unmount } = render(
    <AppProvider>
      <BottomDrawer
        keyStr="test"
        snapPoints="75%"
        initialSnap={0}
        drawerContent={<p>Content</p>}
        useNewHeader={isPlain}
      />
    </AppProvider>,
  );
  await screen.findByText('Content');
  await act(() => new Promise((resolve) => setTimeout(resolve, 20)));
  const isExplained = screen.queryByText(hint) !== null;
  unmount();
  return isExplained;
};

it('explains how to close a drawer once, in the first one with a title', async () => {
  expect(await openDrawer(true)).toBe(false);
  expect(await openDrawer(false)).toBe(true);
  expect(await openDrawer(false)).toBe(false);
});
