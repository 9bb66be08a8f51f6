/*
 * Tests the two things that `TextInput` adds around the browser's field: text in composition stays
 * as typed until the app changes the value by itself, and a click on an unfocused field selects
 * its text.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { expect, it } from 'vitest';
import { TextInput } from './TextInput';

/** A field that accepts only plain digits, and a button that empties it. */
function CodeForm() {
  const [code, setCode] = useState('');
  // NFKC turns the full-width "４２" into "42", so the app's value differs from what the field must
  // go on showing.
  const edit = (input: string) => setCode(input.normalize('NFKC').replace(/\D/g, ''));
  return (
    <>
      <TextInput value={code} onChangeText={edit} />
      <button type="button" onClick={() => setCode('')} />
    </>
  );
}

it('shows at once what the app does with a text that is still being composed', () => {
  render(<CodeForm />);
  const field = screen.getByRole<HTMLInputElement>('textbox');
  for (const value of ['４', '４２']) {
    fireEvent.input(field, { target: { value }, isComposing: true });
    expect(field.value).toBe(value);
  }
  fireEvent.click(screen.getByRole('button'));
  expect(field.value).toBe('');
});

it('selects the text before the next key, and leaves later clicks to the browser', () => {
  render(<TextInput value="2370.61" selectTextOnFocus />);
  const field = screen.getByRole<HTMLInputElement>('textbox');
  const readSelection = () => field.value.slice(field.selectionStart ?? 0, field.selectionEnd ?? 0);
  act(() => field.focus());
  expect(readSelection()).toBe('2370.61');

  act(() => field.blur());
  // Drops the old selection, so that the next one can only come from the click.
  field.setSelectionRange(1, 1);
  // The browser places the caret only if the app doesn't prevent it.
  const placesCaret = () => [fireEvent.mouseDown(field), fireEvent.mouseUp(field)];
  // `fireEvent` returns false if a handler has called `preventDefault`. The second click finds the
  // field focused already and is left alone.
  expect(placesCaret()).toEqual([false, false]);
  expect(readSelection()).toBe('2370.61');
  expect(placesCaret()).toEqual([true, true]);
});
