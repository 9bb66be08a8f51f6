/*
 * Renders one working and one failing screen side by side, to check that an error stays within its
 * own `ScreenSuspense`.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import type { ReactNode } from 'react';
import { expect, it, vi } from 'vitest';
import { AppProvider } from '../start/App';
import { ScreenSuspense } from './ScreenSuspense';

let name: ReactNode;
const Profile = () => <p>{name}</p>;

it('shows an error for a screen that fails to render, and renders it again on a tap', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  // React can't render a plain object as a child, so `Profile` throws.
  name = JSON.parse('{"wrong":"shape"}');
  render(
    <AppProvider>
      <ScreenSuspense>Another screen</ScreenSuspense>
      <ScreenSuspense>
        <Profile />
      </ScreenSuspense>
    </AppProvider>,
  );
  await screen.findByText(/Another screen/);
  // Must change before the tap, which renders `Profile` again at once.
  name = 'Ada';
  fireEvent.click(screen.getByText('Unknown error'));
  screen.getByText('Ada');
  expect(screen.queryByText('Unknown error')).toBeNull();
});
