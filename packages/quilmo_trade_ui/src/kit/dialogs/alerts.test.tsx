import { type Str, Text } from '@kestrelvane/ui_base';
import { act, fireEvent, screen } from '@testing-library/react';
import { of, Subscription, throwError } from 'rxjs';
import { expect, test, vi } from 'vitest';
import { pressBack } from '../../../../../web/phone/BackHandler';
import { renderInTheme, lightTheme as theme } from '../../__fixtures__/renderInTheme';
import { ask, askInCustomSheet, askWhich } from './ask';
import { commonAlertShow, commonAlertShowObserve, destroy } from './commonAlert';
import { QuilmoBasicAlertShow } from './QuilmoBasicAlert';
import { SecondEnterAlert } from './SecondEnterAlert';

vi.mock('../sheets/BottomSheet', () => import('../sheets/__fixtures__/BottomSheet'));

const $st: Str = (id) => id;
const press = (name: string) => fireEvent.click(screen.getByText(name));

/** Hears a question until its end. */
const listener = () => {
  const heard: unknown[] = [];
  return {
    heard,
    next: (answer: unknown) => heard.push(answer),
    complete: () => heard.push('end'),
  };
};

test('a question that is taken away ends without an answer', async () => {
  renderInTheme(null);
  const first = listener();
  const second = listener();
  act(() => void commonAlertShowObserve({ theme, $st, title: 'First?' }).subscribe(first));
  await screen.findByText('First?');
  act(() => void commonAlertShowObserve({ theme, $st, title: 'Second?' }).subscribe(second));
  expect(screen.queryByText('First?')).toBeNull();
  expect(first.heard).toEqual(['end']);

  act(destroy);
  act(destroy);
  expect(screen.queryByText('Second?')).toBeNull();
  expect(second.heard).toEqual(['end']);
});

test('a question finds its texts by itself, and goes with whoever has asked it', async () => {
  renderInTheme(null, { stop: 'Stop {bot}?', trading_confirm: 'Yes' });
  const answers = listener();
  const question = ask(($st) => ({ title: $st('stop', { bot: 'it' }) }));
  act(() => void question.subscribe(answers));
  expect(screen.getByText('Stop it?')).toBeTruthy();
  press('Yes');
  expect(answers.heard).toEqual([true, 'end']);

  const buttons = [{ text: 'All', answer: 1 }];
  const asking = new Subscription();
  act(() =>
    asking.add(askWhich({ title: 'How many?', buttons, whenClosed: 0 }).subscribe(answers)),
  );
  expect(screen.getByText('How many?')).toBeTruthy();
  act(() => asking.unsubscribe());
  expect(screen.queryByText('How many?')).toBeNull();
  expect(answers.heard).toEqual([true, 'end']);
});

test.each([
  ['its button', () => press('Go'), ['go', 'end']],
  ['dragging it away', () => fireEvent.click(screen.getByLabelText('drag away')), ['no', 'end']],
  ['the back key', () => act(() => void pressBack()), ['end']],
])('a sheet that the caller draws is left by %s', async (_way, leave, heard) => {
  renderInTheme(null);
  const answers = listener();
  const draw = (answer: (value: string) => void) => <Text onPress={() => answer('go')}>Go</Text>;
  const question = askInCustomSheet(draw, { snapPoints: [300], whenDraggedAway: 'no' });
  act(() => void question.subscribe(answers));
  await screen.findByText('Go');
  leave();
  expect(answers.heard).toEqual(heard);
  expect(screen.queryByText('Go')).toBeNull();
});

test('an answer may bring up the next question', async () => {
  renderInTheme(null);
  const cancelAction = vi.fn();
  const confirmActon = vi.fn(() => {
    commonAlertShow({ theme, $st, title: 'Really?', cancelAction, confirmActon: vi.fn() });
  });
  act(() => void commonAlertShow({ theme, $st, title: 'Stop?', cancelAction, confirmActon }));
  await screen.findByText('Stop?');
  press('button_ok');
  expect(screen.queryByText('Stop?')).toBeNull();
  expect(screen.getByText('Really?')).toBeTruthy();
  expect(cancelAction).not.toHaveBeenCalled();

  act(() => expect(pressBack()).toBe(true));
  expect(cancelAction).toHaveBeenCalledTimes(1);
  expect(confirmActon).toHaveBeenCalledTimes(1);
  expect(screen.queryByText('Really?')).toBeNull();
});

test('a single button cancels, and the box is told apart from the answer', async () => {
  renderInTheme(null);
  const answers = listener();
  const onCheckStateChanged = vi.fn();
  const options = { singleButton: true, confirmTitle: 'Got it', checkBoxText: 'Not again' };
  act(() => {
    commonAlertShowObserve({ theme, $st, onCheckStateChanged, ...options }).subscribe(answers);
  });
  fireEvent.click(await screen.findByRole('checkbox'));
  press('Got it');
  expect(answers.heard).toEqual(['0', 'end']);
  expect(onCheckStateChanged.mock.calls).toEqual([[true]]);
});

test.each([
  { ignoreCheck: true, presses: ['Go'], heard: [true, 'end'], effects: [[false]] },
  { ignoreCheck: false, presses: ['Go'], heard: [], effects: [] },
  { ignoreCheck: false, presses: ['I know', 'Go'], heard: [true, 'end'], effects: [[true]] },
  { ignoreCheck: false, presses: ['I know', 'I know', 'Go'], heard: [], effects: [] },
  { ignoreCheck: true, presses: ['Stay'], heard: [false, 'end'], effects: [] },
])('a warning with $ignoreCheck after $presses answers $heard', (answered) => {
  renderInTheme(null);
  const answers = listener();
  const checkEffect = vi.fn((isTicked: boolean) =>
    isTicked ? throwError(() => new Error('Not kept')) : of(undefined),
  );
  const texts = { title: 'Risk', leftText: 'Stay', rightText: 'Go', secondEnterText: 'I know' };
  act(() => {
    SecondEnterAlert({
      theme,
      ...texts,
      ignoreCheck: answered.ignoreCheck,
      checkEffect,
    }).subscribe(answers);
  });
  answered.presses.forEach(press);
  expect(answers.heard).toEqual(answered.heard);
  expect(checkEffect.mock.calls).toEqual(answered.effects);
  act(() => expect(pressBack()).toBe(answered.heard.length === 0));
});

test.each([
  [undefined, 'trading_confirm', '1'],
  [undefined, 'button_cancel', ''],
  [['Report', 'OK'], 'Report', 'Report'],
])('a basic alert with the buttons %j answers a press on %s with "%s"', (buttons, name, answer) => {
  renderInTheme(null);
  const answers = listener();
  act(() => void QuilmoBasicAlertShow('Order', 'Stuck', theme, $st, buttons).subscribe(answers));
  press(name);
  expect(answers.heard).toEqual([answer, 'end']);
  expect(screen.queryByText('Stuck')).toBeNull();
});
