/*
 * Runs the whole app and feeds it promotions through the store, then checks when the picture
 * appears, what closes it and which screen a tap opens. The cases share the store, the
 * promotionRun object and the AccountManager, so state left by one case can reach the next.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { beforeEach, expect, it } from 'vitest';
import { AccountManager } from '../account/AccountManager';
import { navigationRef } from '../navigation/navigationRef';
import { getRoutePath } from '../navigation/routePath';
import { App } from '../start/App';
import { TYPE_AD_CONFIG_UPDATE } from '../store/actionTypes';
import type { ActivePromotion } from '../store/adConfig';
import { dispatch } from '../store/dispatch';
import { promotionRun } from './usePromotion';

/**
 * Real time passes inside act, so state updates made by timers in these 250 ms are rendered before
 * the test goes on.
 */
const pause = () => act(() => new Promise((resolve) => setTimeout(resolve, 250)));

/**
 * Keeps counting across the cases, so each promotion arrives with a version that no earlier one
 * had.
 */
let version = 0;
const promote = async (entry: Partial<ActivePromotion> = {}) => {
  version += 1;
  const active = { default: { url: 'https://ads.test/1', img: 'picture.png', ...entry } };
  act(() => dispatch(TYPE_AD_CONFIG_UPDATE, { version, active }));
  await pause();
};

// Resets the shared state before rendering; otherwise a promotion closed in one case would stay
// closed in the next. The tabs show that the main screen is ready.
beforeEach(async () => {
  promotionRun.phase = 'undecided';
  dispatch(TYPE_AD_CONFIG_UPDATE, { version: -1 });
  render(<App />);
  await screen.findAllByRole('tab');
});

/**
 * Returns null instead of throwing when there is no picture, so the cases can also check its
 * absence.
 */
const picture = () => screen.queryByTestId('outside');

it('shows a promotion again after a tap beside it, and never after it was closed', async () => {
  await promote();
  fireEvent.click(await screen.findByTestId('outside'));
  expect(picture()).toBeNull();

  await promote();
  fireEvent.click(await screen.findByLabelText('Close'));
  await promote();
  expect(picture()).toBeNull();
});

// An entry without a type counts as type 0, which opens the same screen as type 1.
it.each([
  [undefined, 'Web'],
  [1, 'Web'],
  [3, 'Watchlist'],
])('a promotion of type %s opens the screen %s', async (type, route) => {
  await promote({ type });
  fireEvent.click(await screen.findByRole('link'));
  expect(getRoutePath(navigationRef.getRootState())).toContain(route);
});

// No second promotion is dispatched: the same one has to come back once the other screen has
// closed.
it('hides the promotion while another screen is open', async () => {
  await promote();
  await screen.findByTestId('outside');
  act(() => navigationRef.navigate('About'));
  expect(picture()).toBeNull();
  act(() => navigationRef.goBack());
  expect(picture()).not.toBeNull();
});

it('closes a promotion that the operator withdraws', async () => {
  await promote();
  await screen.findByTestId('outside');
  act(() => dispatch(TYPE_AD_CONFIG_UPDATE, { version: -1 }));
  expect(picture()).toBeNull();
});

// There is no pause after goBack, so the picture must appear within that act and not after a
// further delay.
it('waits while the sign-in has expired, and shows the promotion as soon as the user returns to the tabs', async () => {
  AccountManager.shared.expired = 2;
  await promote();
  expect(picture()).toBeNull();

  AccountManager.shared.expired = 1;
  act(() => navigationRef.navigate('SignIn'));
  await pause();
  expect(picture()).toBeNull();
  act(() => navigationRef.goBack());
  expect(picture()).not.toBeNull();
});
