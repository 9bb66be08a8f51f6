import { act, render, waitFor } from '@testing-library/react';
import { expect } from 'vitest';
import { navigationRef } from '../../navigation/navigationRef';
import { App } from '../App';

/** Renders the whole app, and waits until it can open pages. */
export async function showApp(): Promise<void> {
  render(<App />);
  await waitFor(() => expect(navigationRef.isReady()).toBe(true));
}

/** Renders the whole app and opens a page. Import the page before, because its code loads on demand. */
export async function openPage(route: string, params?: object): Promise<void> {
  await showApp();
  act(() => navigationRef.navigate(route, params));
}
