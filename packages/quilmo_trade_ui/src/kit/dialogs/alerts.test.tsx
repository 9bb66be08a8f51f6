/*
 * Tests the question functions and the alerts built on them from the outside: each test renders
 * the app's root, subscribes to a question, acts as the user and compares the recorded events. The
 * recorder notes answers and completion in one list, so a test sees their order and also that
 * nothing came twice. Subscribing, unsubscribing and back presses change overlays outside React's
 * own event handling, so they are wrapped in `act` to have the screen updated before the next
 * check.
 */
import { type Str, Text } from '@kestrelvane/ui_base';
import { act, fireEvent, screen } from '@testing-library/react';
import { of, Subscription, throwError } from 'rxjs';
import { expect, test, vi } from 'vitest';
import { pressBack } from '../../../../../web/phone/BackHandler';
import { renderInTheme, lightTheme as theme } from '../../__fixtures__/renderInTheme';
import { ask, askInCustomSheet, askWhich, showNotice } from './ask';
import { commonAlertShow, commonAlertShowObserve, destroy } from './commonAlert';
import { QuilmoBasicAlertShow } from './QuilmoBasicAlert';
import { SecondEnterAlert } from './SecondEnterAlert';

// Vitest hoists this call above the imports, so the dialogs already get the fixture when they
// load.
vi.mock('../sheets/BottomSheet', () => import('../sheets/__fixtures__/BottomSheet'));

/**
 * Returns the id as the text, so default buttons are found by ids such as 'button_ok'.
 */
const $st: Str = (id) => id;
const press = (name: string) => fireEvent.click(screen.getByText(name));

const recorder = () => {
  // Answers and the final 'end' share one list: [true, 'end'] means one answer, then completion,
  // and ['end'] means completion without an answer.
  const events: unknown[] = [];
  return {
    events,
    next: (answer: unknown) => events.push(answer),
    complete: () => events.push('end'),
  };
};

test('a question that is replaced or removed completes without an answer', async () => {
  renderInTheme(null);
  const first = recorder();
  const second = recorder();
  // `void` discards the subscription, so the callback of `act` returns nothing.
  act(() => void commonAlertShowObserve({ theme, $st, title: 'First?' }).subscribe(first));
  await screen.findByText('First?');
  // Both questions use the same dialog stream, so showing the second one has to close the first.
  act(() => void commonAlertShowObserve({ theme, $st, title: 'Second?' }).subscribe(second));
  expect(screen.queryByText('First?')).toBeNull();
  expect(first.events).toEqual(['end']);

  act(destroy);
  // The second call finds nothing open. It must do no harm and must not add another 'end'.
  act(destroy);
  expect(screen.queryByText('Second?')).toBeNull();
  expect(second.events).toEqual(['end']);
});

test('a question translates its texts itself, and closes when its subscriber unsubscribes', async () => {
  renderInTheme(null, { stop: 'Stop {bot}?', trading_confirm: 'Yes' });
  const answers = recorder();
  // The texts are a function here, so they're translated with the texts given to `renderInTheme`,
  // not with the `$st` of this file.
  const question = ask(($st) => ({ title: $st('stop', { bot: 'it' }) }));
  act(() => void question.subscribe(answers));
  expect(screen.getByText('Stop it?')).toBeTruthy();
  press('Yes');
  expect(answers.events).toEqual([true, 'end']);

  const buttons = [{ text: 'All', answer: 1 }];
  const subscription = new Subscription();
  act(() =>
    subscription.add(askWhich({ title: 'How many?', buttons, whenClosed: 0 }).subscribe(answers)),
  );
  expect(screen.getByText('How many?')).toBeTruthy();
  // Unsubscribing closes the dialog but sends nothing, not even a completion. The recorder is
  // reused, so the events checked below are still those of the first question.
  act(() => subscription.unsubscribe());
  expect(screen.queryByText('How many?')).toBeNull();
  expect(answers.events).toEqual([true, 'end']);
});

// The three ways differ in their events: the button gives its own answer, dragging gives
// `whenDraggedAway`, and the back key only completes the question.
test.each([
  ['its button', () => press('Go'), ['go', 'end']],
  ['dragging it away', () => fireEvent.click(screen.getByLabelText('drag away')), ['no', 'end']],
  ['the back key', () => act(() => void pressBack()), ['end']],
])('a sheet with custom content is closed by %s', async (_way, leave, events) => {
  renderInTheme(null);
  const answers = recorder();
  const renderSheet = (answer: (value: string) => void) => (
    <Text onPress={() => answer('go')}>Go</Text>
  );
  const question = askInCustomSheet(renderSheet, { snapPoints: [300], whenDraggedAway: 'no' });
  act(() => void question.subscribe(answers));
  await screen.findByText('Go');
  leave();
  expect(answers.events).toEqual(events);
  expect(screen.queryByText('Go')).toBeNull();
});

test('an answer can open the next question', async () => {
  renderInTheme(null);
  const cancelAction = vi.fn();
  // Opens the next question in the same stream while the first is still delivering its answer.
  // Closing the first must not take the new one away with it.
  const confirmActon = vi.fn(() => {
    commonAlertShow({ theme, $st, title: 'Really?', cancelAction, confirmActon: vi.fn() });
  });
  act(() => void commonAlertShow({ theme, $st, title: 'Stop?', cancelAction, confirmActon }));
  await screen.findByText('Stop?');
  press('button_ok');
  expect(screen.queryByText('Stop?')).toBeNull();
  expect(screen.getByText('Really?')).toBeTruthy();
  // Both questions share `cancelAction`, so a call at this point would mean that closing the first
  // question also counted as a cancel.
  expect(cancelAction).not.toHaveBeenCalled();

  // In this kind of sheet the back button counts as a no, so it runs `cancelAction`, unlike in a
  // sheet with custom content.
  act(() => expect(pressBack()).toBe(true));
  expect(cancelAction).toHaveBeenCalledTimes(1);
  expect(confirmActon).toHaveBeenCalledTimes(1);
  expect(screen.queryByText('Really?')).toBeNull();
});

test('a single button cancels, and only onCheckStateChanged reports the checkbox', async () => {
  renderInTheme(null);
  const answers = recorder();
  const onCheckStateChanged = vi.fn();
  const options = { singleButton: true, confirmTitle: 'Got it', checkBoxText: 'Not again' };
  act(() => {
    commonAlertShowObserve({ theme, $st, onCheckStateChanged, ...options }).subscribe(answers);
  });
  fireEvent.click(await screen.findByRole('checkbox'));
  press('Got it');
  // The only button shows the confirm title but answers '0'. The tick isn't part of the answer and
  // is seen only by the callback.
  expect(answers.events).toEqual(['0', 'end']);
  expect(onCheckStateChanged.mock.calls).toEqual([[true]]);
});

// Confirming works only if the box is ticked or `ignoreCheck` is set, and `checkEffect` then gets
// the state of the box. Two presses on 'I know' untick it again, so 'Go' does nothing. Cancelling
// never runs the effect.
test.each([
  { ignoreCheck: true, presses: ['Go'], events: [true, 'end'], effects: [[false]] },
  { ignoreCheck: false, presses: ['Go'], events: [], effects: [] },
  { ignoreCheck: false, presses: ['I know', 'Go'], events: [true, 'end'], effects: [[true]] },
  { ignoreCheck: false, presses: ['I know', 'I know', 'Go'], events: [], effects: [] },
  { ignoreCheck: true, presses: ['Stay'], events: [false, 'end'], effects: [] },
])(
  'a warning with ignoreCheck $ignoreCheck emits $events after presses on $presses',
  (answered) => {
    renderInTheme(null);
    const answers = recorder();
    // Fails for a ticked box, which shows that the answer true is emitted even when the effect
    // ends in an error.
    const checkEffect = vi.fn((isTicked: boolean) =>
      isTicked ? throwError(() => new Error('Not saved')) : of(undefined),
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
    expect(answers.events).toEqual(answered.events);
    expect(checkEffect.mock.calls).toEqual(answered.effects);
    // A back press is handled only while the dialog is still open, which is the case exactly when
    // no event was recorded.
    act(() => expect(pressBack()).toBe(answered.events.length === 0));
  },
);

test.each([
  ['its title', () => showNotice({ title: 'Price', content: 'Too low' }), 'Price'],
  ['its text', () => showNotice({ content: 'Too low' }), 'Too low'],
  [
    'the title of a warning',
    () =>
      SecondEnterAlert({
        theme,
        title: 'Risk',
        leftText: 'Stay',
        rightText: 'Go',
        secondEnterText: 'I know',
      }),
    'Risk',
  ],
])('screen readers name a dialog by %s', (_, show, name) => {
  renderInTheme(null);
  const subscription = new Subscription();
  act(() => subscription.add(show().subscribe()));
  // `getByRole` throws if no dialog has this name, so no `expect` is needed. Without a title, the
  // content serves as the name.
  screen.getByRole('alertdialog', { name });
  act(() => subscription.unsubscribe());
});

// Without button texts the default buttons answer with fixed codes. With them, the text of the
// pressed button is the answer itself.
test.each([
  [undefined, 'trading_confirm', '1'],
  [undefined, 'button_cancel', ''],
  [['Report', 'OK'], 'Report', 'Report'],
])('a basic alert with the buttons %j answers a press on %s with "%s"', (buttons, name, answer) => {
  renderInTheme(null);
  const answers = recorder();
  act(() => void QuilmoBasicAlertShow('Order', 'Stuck', theme, $st, buttons).subscribe(answers));
  press(name);
  expect(answers.events).toEqual([answer, 'end']);
  expect(screen.queryByText('Stuck')).toBeNull();
});
