import { fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { expect, it } from 'vitest';
import { TextInput } from './TextInput';

/** A field that accepts only plain digits, and a button that empties it. */
function CodeForm() {
  const [code, setCode] = useState('');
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
