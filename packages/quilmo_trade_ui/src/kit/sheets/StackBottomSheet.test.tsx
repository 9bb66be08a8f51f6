import { act, fireEvent, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { pressBack } from '../../../../../web/phone/BackHandler';
import { renderInTheme } from '../../__fixtures__/renderInTheme';
import { SelectorSheet } from './SelectorSheet';
import { StackBottomSheet } from './StackBottomSheet';
import { type AppSheetHandle, StackBottomSheetType, useAppSheet } from './StackBottomSheetContext';

vi.mock('./BottomSheet', () => import('./__fixtures__/BottomSheet'));

const { custom } = StackBottomSheetType;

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
const shown = () => screen.queryByRole('dialog');
const dragAway = () => fireEvent.click(screen.getByLabelText('drag away'));

test('sheets take turns, and each hears of its own end once', async () => {
  const host = openHost();
  const ends: string[] = [];
  const present = (text: string, snapPoints?: number[]) =>
    host.present(custom, page(text), snapPoints, undefined, () => ends.push(text));

  act(() => present('first', [433]));
  await screen.findByText('first');
  act(() => {
    present('second');
    present('third', [560]);
  });
  expect(shown()?.textContent).toBe('second');
  expect(shown()?.getAttribute('aria-label')).toBe('sheet at 433');
  expect(ends).toEqual(['first']);

  dragAway();
  expect(shown()?.getAttribute('aria-label')).toBe('sheet at 560');
  act(() => expect(pressBack()).toBe(true));
  expect(shown()).toBeNull();
  expect(ends).toEqual(['first', 'second', 'third']);
  expect(pressBack()).toBe(false);
});

test('a sheet that is closed in the moment it opens leaves the way free', async () => {
  const host = openHost();
  const onDismiss = vi.fn();
  act(() => {
    host.present(custom, page('brief'), undefined, undefined, onDismiss);
    host.dismissAll();
  });
  await vi.waitFor(() => expect(onDismiss).toHaveBeenCalledTimes(1));

  // One that its owner opens on hearing of the end comes next.
  const reopen = () => host.present(custom, page('again'));
  act(() => host.present(custom, page('first'), undefined, undefined, reopen));
  await screen.findByText('first');
  dragAway();
  expect(shown()?.textContent).toBe('again');
});

const choices = [
  { name: 'Yes', key: '0.05' },
  { name: 'No', key: 'no' },
];

test.each([
  ['the default key', ['trade_enter'], '0.05'],
  ['another key', ['No', 'trade_enter'], 'no'],
  ['nothing when it is cancelled', ['No', 'trade_cancel'], undefined],
])('a selector answers %s', async (_, presses, answer) => {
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
  expect(next.mock.calls).toEqual([[answer]]);
  expect(complete).toHaveBeenCalledTimes(1);
  expect(shown()).toBeNull();
});
