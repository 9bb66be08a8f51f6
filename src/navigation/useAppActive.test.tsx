/*
 * Checks when the app counts as active in a browser, where this follows the visibility of the
 * document. The cases are a change during the first render, a page that is being left, and a clock
 * that jumps as after a sleep.
 */
import { act, render, renderHook, screen } from '@testing-library/react';
import { useEffect, useLayoutEffect } from 'react';
import { Text } from 'react-native';
import { expect, test, vi } from 'vitest';
import { AppStateProvider, useAppActive } from './useAppActive';

const Page = ({ onRendered }: { onRendered: () => void }) => {
  // Layout effects run before the provider subscribes, so no listener hears a change made here.
  // React finds it by reading the state again.
  useLayoutEffect(onRendered, [onRendered]);
  return <Text>{useAppActive() ? 'active' : 'inactive'}</Text>;
};

const changeVisibility = (state: DocumentVisibilityState) => {
  // The getter must change before the event, as listeners read it while they handle the event.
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
  // The document is still hidden, so the flag now turns false.
  act(() => window.dispatchEvent(new Event('pageshow')));
  expect(screen.getByText('inactive')).toBeTruthy();
});

test('lets screens fetch their data again when the device wakes up', () => {
  vi.useFakeTimers();
  changeVisibility('visible');
  const fetchData = vi.fn();
  renderHook(
    () => {
      const active = useAppActive();
      useEffect(() => {
        if (active) fetchData();
      }, [active]);
    },
    { wrapper: AppStateProvider },
  );
  act(() => vi.advanceTimersByTime(60_000));
  expect(fetchData).toHaveBeenCalledTimes(1);
  // Moves the clock without running timers, as a sleep does. The next second of timers then
  // reveals the gap.
  vi.setSystemTime(Date.now() + 3_600_000);
  act(() => vi.advanceTimersByTime(1000));
  expect(fetchData).toHaveBeenCalledTimes(2);
});
