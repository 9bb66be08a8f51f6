/*
 * Tests the labelled fields through what a user can reach: labels, roles of buttons by their test
 * IDs, and shown texts. Mocks record what is reported to the parent, which is checked apart from
 * what the field shows, since the two can differ.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import { createRef, useState } from 'react';
import { expect, test, vi } from 'vitest';
import { lightTheme, renderInTheme } from '../../__fixtures__/renderInTheme';
import { ClearButtonTextInput, type ClearButtonTextInputHandle } from './ClearButtonTextInput';
import { ClearInput } from './ClearInput';
import { CustomInput } from './CustomInput';
import { LabelInput } from './LabelInput';
import { TextInputEffect } from './TextInputEffect';

const field = (name: string) => screen.getByLabelText<HTMLInputElement>(name);
/**
 * Sets the whole text in one event, so typing '12' after '1' gives '12' and not '112'.
 */
const type = (name: string, text: string) =>
  fireEvent.change(field(name), { target: { value: text } });

test.each([
  { value: '1.5', precision: 2, press: '−', shown: '1.49', reported: ['1.49'] },
  { value: '1.5', precision: 2, press: '+', shown: '1.51', reported: ['1.51'] },
  { value: '5', precision: 0, press: '+', shown: '6', reported: ['6'] },
  {
    value: '0.00000001',
    precision: 10,
    press: '+',
    shown: '0.0000000101',
    reported: ['0.0000000101'],
  },
  { value: '0', precision: 2, press: '−', shown: '0', reported: [] },
  { value: '', precision: 2, press: '−', shown: '0', reported: [] },
  { value: '', precision: 2, press: '+', shown: '', reported: [] },
  { value: '1.5', precision: undefined, press: '+', shown: '1.5', reported: [] },
])('$press on "$value" with $precision digits shows "$shown"', (step) => {
  const onTextChanged = vi.fn();
  renderInTheme(
    <LabelInput
      theme={lightTheme}
      label="Price"
      value={step.value}
      precision={step.precision}
      onTextChanged={onTextChanged}
    />,
  );
  fireEvent.click(screen.getByLabelText(step.press));
  expect(field('Price').value).toBe(step.shown);
  // `flat` turns the argument lists of the calls into one list of texts, so an empty list means
  // that the callback was not called.
  expect(onTextChanged.mock.calls.flat()).toEqual(step.reported);
});

test('a focused field has a help button, whose dialog closes by its only button', () => {
  const tip = { title: 'Trigger price', content: 'Starts the bot', enter: 'Got it' };
  renderInTheme(<LabelInput theme={lightTheme} label="Trigger" tip={tip} />);
  expect(screen.queryByTestId('label_input_tagView_tip')).toBeNull();

  fireEvent.focus(field('Trigger'));
  fireEvent.click(screen.getByTestId('label_input_tagView_tip'));
  expect(screen.getByText('Starts the bot')).toBeTruthy();
  fireEvent.click(screen.getByText('Got it'));
  expect(screen.queryByText('Starts the bot')).toBeNull();
});

// Both `tag` and `tip` are given, and the field is focused, so the missing help button can only be
// due to the tags.
test('a field with tags reports the pressed tag and has no help button', () => {
  const onSelectTagIndex = vi.fn();
  renderInTheme(
    <LabelInput
      theme={lightTheme}
      label="Amount"
      tag={['50%', '100%']}
      tip={{ title: '', content: '', enter: '' }}
      onSelectTagIndex={onSelectTagIndex}
    />,
  );
  fireEvent.focus(field('Amount'));
  expect(screen.queryByTestId('label_input_tagView_tip')).toBeNull();
  fireEvent.click(screen.getByTestId('label_input_tagView_1'));
  expect(onSelectTagIndex).toHaveBeenCalledWith(1);
});

test('the bubble stays until three seconds after the last change', () => {
  // Must come before the change that starts the hide timer, or advancing the fake clock would not
  // reach that timer.
  vi.useFakeTimers();
  renderInTheme(
    <TextInputEffect theme={lightTheme} label="Price" getBubbleText={(text) => `≈ ${text} €`} />,
  );
  // A hidden bubble keeps its text in the document, so finding the text proves nothing. The
  // nearest `aria-hidden` attribute decides instead, and a missing one counts as visible.
  const isBubbleVisible = () =>
    screen.getByText(/≈/).closest('[aria-hidden]')?.getAttribute('aria-hidden') !== 'true';
  type('Price', '1');
  act(() => vi.advanceTimersByTime(1000));
  type('Price', '12');
  // Now 3900 ms have passed since the first change but only 2900 ms since the second. A timer left
  // over from the first would have hidden the bubble at 3000 ms.
  act(() => vi.advanceTimersByTime(2900));
  expect(screen.getByText('≈ 12 €')).toBeTruthy();
  expect(isBubbleVisible()).toBe(true);
  // This makes 3100 ms since the last change, just past the limit.
  act(() => vi.advanceTimersByTime(200));
  expect(isBubbleVisible()).toBe(false);
});

/**
 * Feeds each reported text back as `value`, as a real parent does, so the cleared text makes the
 * full round trip.
 */
const ClearableForm = () => {
  const [value, setValue] = useState('7');
  return <ClearInput label="Change" value={value} onTextChanged={setValue} />;
};

test('a number can be cleared, which hides the clear button', () => {
  renderInTheme(<ClearableForm />, { grid_detail_delete: 'Delete' });
  fireEvent.click(screen.getByLabelText('Delete'));
  expect(field('Change').value).toBe('');
  expect(screen.queryByLabelText('Delete')).toBeNull();
});

test('a search text can be cleared, and replaced without calling onChangeText', () => {
  const handle = createRef<ClearButtonTextInputHandle>();
  const onChangeText = vi.fn();
  renderInTheme(
    <ClearButtonTextInput ref={handle} aria-label="Search" onChangeText={onChangeText} />,
    { grid_detail_delete: 'Delete' },
  );
  // Nothing in the test has focused the field, so it must have taken the focus when it was
  // mounted.
  expect(document.activeElement).toBe(field('Search'));
  type('Search', 'b');
  fireEvent.click(screen.getByLabelText('Delete'));
  expect(field('Search').value).toBe('');
  expect(screen.queryByLabelText('Delete')).toBeNull();

  // Goes through the ref, and `act` applies the resulting state update before the next check.
  act(() => handle.current?.setText('BTC'));
  expect(field('Search').value).toBe('BTC');
  // The two calls come from typing and clearing. A third one with 'BTC' would mean that `setText`
  // reports its text.
  expect(onChangeText.mock.calls).toEqual([['b'], ['']]);
});

test('a free text is reported unfiltered, and its chips by their index', () => {
  const onTextChanged = vi.fn();
  const onSelectTagIndex = vi.fn();
  renderInTheme(
    <CustomInput
      label="Secret"
      tag={['Paste', 'Scan']}
      onTextChanged={onTextChanged}
      onSelectTagIndex={onSelectTagIndex}
    />,
  );
  // The spaces and the comma must survive, which a number field could not promise.
  type('Secret', ' a,b ');
  expect(onTextChanged).toHaveBeenCalledWith(' a,b ');
  fireEvent.click(screen.getByTestId('label_input_tagView_Scan_1'));
  expect(onSelectTagIndex).toHaveBeenCalledWith(1);
});
