/*
 * Checks which buttons can be reached while a question lies over a sheet and a page, and where the
 * focus goes. The first bot's button opens the sheet, whose button asks the question; an answer
 * closes the sheets. The tests take these steps with `press` and compare what `buttons` finds.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { useState } from 'react';
import { Pressable } from 'react-native';
import { afterEach, expect, test, vi } from 'vitest';
import { renderInTheme } from '../../__fixtures__/renderInTheme';
import { ask } from '../dialogs/ask';
import { removeOpenDialogs } from '../dialogs/dialogStream';
import { toast } from '../feedback/toast';
import { StackBottomSheet } from '../sheets/StackBottomSheet';
import {
  type AppSheetHandle,
  StackBottomSheetType,
  useAppSheet,
} from '../sheets/StackBottomSheetContext';

// Vitest moves this call above the imports, so that the modules they load get the fixture.
vi.mock('../sheets/BottomSheet', () => import('../sheets/__fixtures__/BottomSheet'));

/**
 * Set whenever `Page` renders, so that a test can close the sheets without pressing a button.
 */
let sheet: AppSheetHandle;

/** A page with two bots, the first of which can be stopped. */
const Page = () => {
  const [isRunning, setRunning] = useState(true);
  sheet = useAppSheet();
  const openSheet = () =>
    sheet.present(
      StackBottomSheetType.custom,
      <Pressable role="button" aria-label="Sell" onPress={askToStop} />,
    );
  const askToStop = () => {
    ask({ title: 'Stop it?', no: 'No', yes: 'Yes' }).subscribe((isStopped) => {
      if (isStopped) setRunning(false);
      sheet.dismissAll();
    });
  };
  return (
    <>
      {isRunning && <Pressable role="button" aria-label="First bot" onPress={openSheet} />}
      <Pressable role="button" aria-label="Second bot" />
    </>
  );
};

/** The buttons that a screen reader finds. */
const buttons = () =>
  screen
    .queryAllByRole('button')
    .map((each) => each.getAttribute('aria-label') ?? each.textContent);

/**
 * Focuses the button first, because `fireEvent.click` doesn't move the focus as a real click does.
 * Without this, the focus would have no button to return to.
 */
const press = async (name: string) => {
  const button = await screen.findByRole('button', { name });
  act(() => {
    button.focus();
    fireEvent.click(button);
  });
};

const openQuestion = async () => {
  renderInTheme(
    <StackBottomSheet>
      <Page />
    </StackBottomSheet>,
  );
  await press('First bot');
  await press('Sell');
};

// Questions are opened by a function call, not rendered by the page, so they are removed here
// before the next test.
afterEach(() => act(removeOpenDialogs));

test('a question over a sheet hides both the sheet and the page, but no toast', async () => {
  await openQuestion();
  expect(buttons()).toEqual(['No', 'Yes']);
  expect(document.activeElement?.getAttribute('role')).toBe('alertdialog');
  act(() => toast('Connection lost'));
  // `getByRole` leaves out hidden elements, so this fails if the question hides the toast.
  expect(screen.getByRole('alert').textContent).toBe('Connection lost');
  expect(buttons()).toEqual(['No', 'Yes']);
});

test('a page with sheets of its own can be used in them, and they hide only this page', async () => {
  renderInTheme(
    <StackBottomSheet>
      <Pressable role="button" aria-label="Other page" />
      <StackBottomSheet>
        <Page />
      </StackBottomSheet>
    </StackBottomSheet>,
  );
  await press('First bot');
  await press('Sell');
  expect(buttons()).toEqual(['No', 'Yes']);
  await press('No');
  // The outer page was hidden too while the question was open, and must come back with the inner
  // one.
  await waitFor(() => expect(buttons()).toEqual(['Other page', 'First bot', 'Second bot']));
});

test.each([
  ['is answered', () => press('No')],
  [
    'is removed, as by a sign-out',
    async () =>
      act(() => {
        removeOpenDialogs();
        sheet.dismissAll();
      }),
  ],
  [
    'has been asked twice, as by two quick taps',
    async () => {
      // `Neither` tells this question from the first one, whose button is `No`: `findByRole` fails
      // when two buttons match.
      act(() => void ask({ title: 'Stop it?', no: 'Neither', yes: 'Yes' }).subscribe());
      act(() => sheet.dismissAll());
      await press('Neither');
    },
  ],
])('the page can be used again when a question %s', async (_, end) => {
  await openQuestion();
  await end();
  await waitFor(() => expect(buttons()).toEqual(['First bot', 'Second bot']));
  // `Sell` was pressed last, but it has gone with its sheet, so the focus must go back to the
  // button that opened the sheet.
  await waitFor(() => expect(document.activeElement?.getAttribute('aria-label')).toBe('First bot'));
  // A leftover `inert` would keep the focus out of a part of the page.
  expect(document.querySelector('[inert]')).toBeNull();
});
