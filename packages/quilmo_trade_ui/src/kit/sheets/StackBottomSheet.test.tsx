import { act, fireEvent, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { pressBack } from '../../../../../web/phone/BackHandler';
import { renderInTheme } from '../../__fixtures__/renderInTheme';
import { SelectorSheet } from './SelectorSheet';
import { StackBottomSheet } from './StackBottomSheet';
import { type AppSheetHandle, StackBottomSheetType, useAppSheet } from './StackBottomSheetContext';

vi.mock('./BottomSheet', () => import('./__fixtures__/BottomSheet'));

const { custom } = StackBottomSheetType;

/**
 * Set anew by each render of `Screen`, so it is valid only after `openHost` has rendered the host.
 */
let sheet: AppSheetHandle;
const Screen = () => {
  sheet = useAppSheet();
  return null;
};

const openHost = (): AppSheetHandle => {
  renderInTheme(
    <StackBottomSheet>
      <Screen />
    </StackBottomSheet>,
  );
  return sheet;
};

const page = (text: string) => <p>{text}</p>;
const openSheet = () => screen.queryByRole('dialog');
const dragAway = () => fireEvent.click(screen.getByLabelText('drag away'));

test('sheets open one after another, and call `onDismiss` once each', async () => {
  const host = openHost();
  const dismissed: string[] = [];
  const present = (text: string, snapPoints?: number[]) =>
    host.present(custom, page(text), snapPoints, undefined, () => dismissed.push(text));

  act(() => present('first', [433]));
  await screen.findByText('first');
  // Both calls come while the first sheet is open. It closes once, the second sheet opens, and the
  // third waits until the second has closed.
  act(() => {
    present('second');
    present('third', [560]);
  });
  expect(openSheet()?.textContent).toBe('second');
  // The second sheet named no snap points, so it keeps the 433 of the first.
  expect(openSheet()?.getAttribute('aria-label')).toBe('sheet at 433');
  expect(dismissed).toEqual(['first']);

  dragAway();
  expect(openSheet()?.getAttribute('aria-label')).toBe('sheet at 560');
  act(() => expect(pressBack()).toBe(true));
  expect(openSheet()).toBeNull();
  expect(dismissed).toEqual(['first', 'second', 'third']);
  expect(pressBack()).toBe(false);
});

test('other sheets can open after one that was closed while it opened', async () => {
  const host = openHost();
  const onDismiss = vi.fn();
  act(() => {
    host.present(custom, page('brief'), undefined, undefined, onDismiss);
    host.dismissAll();
  });
  await vi.waitFor(() => expect(onDismiss).toHaveBeenCalledTimes(1));

  // A sheet that is presented in `onDismiss` opens next.
  const reopen = () => host.present(custom, page('again'));
  // `reopen` runs while the first sheet still counts as open, so its sheet goes through the queue.
  act(() => host.present(custom, page('first'), undefined, undefined, reopen));
  await screen.findByText('first');
  dragAway();
  expect(openSheet()?.textContent).toBe('again');
});

const choices = [
  { name: 'Yes', key: '0.05' },
  { name: 'No', key: 'no' },
];

// Each row gives the texts to press, in order, and the expected answer. The last row selects "No"
// before it cancels, which shows that a selected key is not emitted without a confirmation.
test.each([
  ['the default key', ['trade_enter'], '0.05'],
  ['another key', ['No', 'trade_enter'], 'no'],
  ['undefined when the user cancels', ['No', 'trade_cancel'], undefined],
])('a selector emits %s', async (_, presses, answer) => {
  const host = openHost();
  const next = vi.fn();
  const complete = vi.fn();
  act(() => {
    SelectorSheet(host, 'Slippage', 'Limit it?', choices, '0.05').subscribe({ next, complete });
  });
  await screen.findByText('Slippage');
  for (const name of presses) {
    fireEvent.click(screen.getByText(name));
  }
  // Closing the sheet after an answer also runs its `onDismiss`, which must not emit a second
  // value.
  expect(next.mock.calls).toEqual([[answer]]);
  expect(complete).toHaveBeenCalledTimes(1);
  expect(openSheet()).toBeNull();
});
