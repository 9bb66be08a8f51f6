import { act, render, screen } from '@testing-library/react';
import { useLayoutEffect } from 'react';
import { Text } from 'react-native';
import { expect, test, vi } from 'vitest';
import { AppStateProvider, useAppActive } from './useAppActive';

const Page = ({ onRendered }: { onRendered: () => void }) => {
  useLayoutEffect(onRendered, [onRendered]);
  return <Text>{useAppActive() ? 'active' : 'inactive'}</Text>;
};

const changeVisibility = (state: DocumentVisibilityState) => {
  vi.spyOn(document, 'visibilityState', 'get').mockReturnValue(state);
  document.dispatchEvent(new Event('visibilitychange'));
};

test('notices that the app comes to the foreground while its first screen renders', async () => {
  changeVisibility('hidden');
  const comeToForeground = () => changeVisibility('visible');
  render(
    <AppStateProvider>
      <Page onRendered={comeToForeground} />
    </AppStateProvider>,
  );
  expect(await screen.findByText('active')).toBeTruthy();
});

test('does not go to the background when the user leaves the page for another address', () => {
  render(
    <AppStateProvider>
      <Page onRendered={() => {}} />
    </AppStateProvider>,
  );
  act(() => {
    window.dispatchEvent(new Event('pagehide'));
    changeVisibility('hidden');
  });
  expect(screen.getByText('active')).toBeTruthy();
  act(() => window.dispatchEvent(new Event('pageshow')));
  expect(screen.getByText('inactive')).toBeTruthy();
});
