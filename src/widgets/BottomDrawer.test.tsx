/*
 * Checks when a drawer shows the hint on how to close it. Each case removes the stored tutorial
 * key and then opens two drawers, so the second one depends on the first.
 */
import { act, render, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { LocalStorage } from '../device/LocalStorage';
import { LocalStorageKey } from '../device/storageKeys';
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
  // The hint may come later than the content, so its absence counts only after a short wait.
  await act(() => new Promise((resolve) => setTimeout(resolve, 20)));
  const isExplained = screen.queryByText(hint) !== null;
  unmount();
  return isExplained;
};

// A plain first drawer uses up the hint too, though it doesn't show it.
it.each([
  ['explains how to close a drawer only in the first one', false, [true, false]],
  ['never explains it when the first drawer has no title', true, [false, false]],
])('%s', async (_, isFirstPlain, isExplained) => {
  LocalStorage.removeItem(LocalStorageKey.KEY_SHOW_DRAWER_CLOSE_TUTOR);
  // The awaits run from left to right: the first drawer is unmounted before the second renders.
  expect([await openDrawer(isFirstPlain), await openDrawer(false)]).toEqual(isExplained);
});
