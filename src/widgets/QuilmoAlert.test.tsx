/*
 * Checks what a dialog emits for each button, and that a new dialog takes the place of the open
 * one. `ask` returns an array that goes on filling after the call, so a test can press a button
 * first and then compare the answers and the end in order.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import { beforeEach, expect, test, vi } from 'vitest';
import {
  renderInTheme,
  lightTheme as theme,
} from '../../packages/quilmo_trade_ui/src/__fixtures__/renderInTheme';
import { QuilmoAlert, QuilmoAlertShow } from './QuilmoAlert';

// `void` drops the result, because Vitest would call a returned function as a cleanup.
beforeEach(() => void renderInTheme(null));

const press = (name: string) => fireEvent.click(screen.getByText(name));

function ask(title: string, names?: string[]) {
  const events: string[] = [];
  act(() => {
    QuilmoAlertShow(title, 'Really?', theme, names).subscribe({
      next: (answer) => events.push(answer),
      complete: () => events.push('end'),
    });
  });
  return events;
}

// An empty list of names gives the default buttons, just like no list.
test.each([
  [undefined, 'Confirm', '1'],
  [undefined, 'Discard', ''],
  [[], 'Confirm', '1'],
  [['Later', 'Now'], 'Now', 'Now'],
])('with the button names %j, pressing "%s" emits "%s"', (names, pressed, answer) => {
  const events = ask('Cancel it', names);
  press(pressed);
  expect(events).toEqual([answer, 'end']);
  expect(screen.queryByText('Cancel it')).toBeNull();
});

test('a new dialog replaces the open one, which completes without an answer', () => {
  const first = ask('First');
  const onCancel = vi.fn();
  act(() => void QuilmoAlert.show({ title: 'Second', content: '', theme, onCancel }));
  expect(first).toEqual(['end']);
  expect(screen.queryByText('First')).toBeNull();

  // `hide` ignores a value that isn't a subscription, so the second dialog is still there for the
  // third to replace.
  act(() => void QuilmoAlert.hide('nothing that it gave'));
  const third = ask('Third');
  expect(screen.queryByText('Second')).toBeNull();
  // Being replaced doesn't count as cancelling.
  expect(onCancel).not.toHaveBeenCalled();
  press('Confirm');
  expect(third).toEqual(['1', 'end']);
});
