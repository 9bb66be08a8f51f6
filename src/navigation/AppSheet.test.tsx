/*
 * Drives the app's sheet through its context: a small page inside the provider hands the sheet's
 * functions to the tests, which open content and then close it by code, by the back key or by a
 * drag. A fixture takes the place of the real bottom sheet, and its dialog label tells the height.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { renderInTheme } from '../../packages/quilmo_trade_ui/src/__fixtures__/renderInTheme';
import { pressBack } from '../../web/phone/BackHandler';
import { type AppSheet, type AppSheetOptions, AppSheetProvider, useAppSheet } from './AppSheet';

vi.mock(
  '@kestrelvane/quilmo_trade_ui/src/kit/sheets/BottomSheet',
  () => import('@kestrelvane/quilmo_trade_ui/src/kit/sheets/__fixtures__/BottomSheet'),
);

let sheet: AppSheet;
/**
 * Runs inside the provider, because outside it the hook would return the context's default, whose
 * functions do nothing.
 */
const Page = () => {
  sheet = useAppSheet();
  return null;
};

const present = async (text: string, options?: AppSheetOptions) => {
  // A second call in one test reuses the mounted provider, so the new content replaces the old in
  // the same sheet.
  if (!screen.queryByTestId('page')) {
    renderInTheme(
      <AppSheetProvider>
        <Page />
        <p data-testid="page" />
      </AppSheetProvider>,
    );
  }
  act(() => sheet.present(<p>{text}</p>, options));
  await screen.findByText(text);
};
const shownHeight = () => screen.queryByRole('dialog')?.getAttribute('aria-label');

it('shows the newest content at its own height', async () => {
  await present('first');
  expect(shownHeight()).toBe('sheet at 390');
  await present('second', { snapPoints: [560] });
  expect(shownHeight()).toBe('sheet at 560');
  expect(screen.queryByText('first')).toBeNull();
});

it.each([
  ['dismiss', () => sheet.dismiss()],
  ['the back key', () => expect(pressBack()).toBe(true)],
  ['a drag', () => fireEvent.click(screen.getByLabelText('drag away'))],
])('is closed by %s and then leaves the back key to the screen', async (_, close) => {
  await present('content');
  act(close);
  expect(screen.queryByRole('dialog')).toBeNull();
  // False means that no handler took the key, so a closed sheet doesn't block it.
  expect(pressBack()).toBe(false);
});

it('without a handle, the back key neither closes the sheet nor leaves the screen', async () => {
  await present('content', { enableHandlePanningGesture: false });
  act(() => expect(pressBack()).toBe(true));
  expect(screen.queryByText('content')).not.toBeNull();
});
